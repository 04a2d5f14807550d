/*
 * Plays an open park on its own, by pressing its buttons and buying what it judges best. Step is
 * called all the time but looks round only every 0.25 seconds of game time. A look first answers
 * tutorials and windows and notes milestones; then, if the hand is free, it claims a quest, buys
 * one thing or taps a helper. Payouts counted between looks become a smoothed pace for each
 * station type, and the income estimates by which purchases are compared rest on that pace. All of
 * it is bound to the one park found at construction, which has to outlive the player.
 */
#include "app/SensiblePlayer.h"

#include <algorithm>
#include <ranges>

#include "app/Game.h"
#include "config/GameConfig.h"
#include "config/prices/IBalanceConfig.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "core/texts/DoubleConverter.h"
#include "economy/boost/IncomeBoostOffer.h"
#include "economy/buying/BuyButton.h"
#include "economy/income/MIncome.h"
#include "economy/perks/GlobalBuffButton.h"
#include "economy/perks/GlobalBuffElement.h"
#include "economy/perks/GlobalBuffMediator.h"
#include "economy/perks/GlobalBuffPopup.h"
#include "economy/upgrades/LevelUpgradeRecord.h"
#include "economy/upgrades/LevelUpgradeScreen.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "engine/widgets/Button.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "monetisation/offers/OfferWindow.h"
#include "monetisation/piggybank/view/PiggyBankScreen.h"
#include "monetisation/shop/AdAttemptButton.h"
#include "monetisation/shop/GemShopBuyButton.h"
#include "monetisation/shop/window/ShopWindow.h"
#include "outfits/cards/UIOutfitsItemCard.h"
#include "outfits/cards/UIOutfitsPagesController.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/items/OutfitsConfig.h"
#include "outfits/popups/UIOutfitsCardPopup.h"
#include "outfits/popups/UIOutfitsUpgradePopup.h"
#include "outfits/window/UIOutfitsPopup.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/buying/BuildingPurchases.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/CharacterState.h"
#include "park/employees/EmployeeInfo.h"
#include "park/employees/PushableCharacterInfo.h"
#include "park/employees/UnpackingInfo.h"
#include "park/income/SStationIncome.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "park/levels/MGame.h"
#include "park/levels/RunningLevel.h"
#include "park/offline/OfflineIncomePopup.h"
#include "park/screen/GameScreen.h"
#include "park/screen/ScreenButton.h"
#include "park/skins/UIBuildingSkinsWindow.h"
#include "park/speech/PlayerDialogueScreen.h"
#include "park/stations/BuildingInfo.h"
#include "progression/map/BusinessGrowthPopup.h"
#include "progression/map/MapController.h"
#include "progression/quests/MLevelQuest.h"
#include "progression/quests/kinds/PeopleQuests.h"
#include "progression/quests/kinds/SpendingQuests.h"
#include "progression/quests/track/LevelQuestReward.h"
#include "progression/zones/ZoneUnlockedScreen.h"
#include "rewards/boxes/opening/LootBoxScreen.h"
#include "rewards/boxes/opening/OutfitsLootScreen.h"
#include "rewards/daily/window/DailyRewardPanel.h"
#include "rewards/daily/window/DailyRewardPopup.h"
#include "rewards/travelbox/window/TravelBoxButton.h"
#include "settings/RateUsPopup.h"
#include "start/greetings/WelcomeMessagePopup.h"
#include "ui/base/MUI.h"
#include "ui/fade/FadeScreen.h"
#include "ui/queue/QueuedEventsController.h"

namespace {

// Measure and UseBoost take this as the time since the last look, so the steps of the game should
// be short against it.
constexpr double LooksEach = 0.25;    // seconds
constexpr double QuestEffort = 2;     // seconds, of a claim or a tap on somebody
constexpr double TapsEach = 10;       // seconds with nothing to buy
// Each look weighs 0.25 / 45, about 0.0056. After 45 seconds without a visitor some 37 % of the
// old pace is left.
constexpr double PaceOver = 45;       // seconds over which income is judged
// Used for a building that isn't there yet. A quarter of it, 0.03, is the least that
// VisitorsServed assumes.
constexpr double ExpectedPace = 0.12; // visitors a second at a new building

} // namespace

// The park is the first scene with an MGame below its root. The constructor dereferences the
// answer, so a player can be made only once this is not null.
Scene* SensiblePlayer::FindPark(const Game& game) {
    for (const auto& scene : game.process.scenes.All())
        if (scene->Root().FindBelow<MGame>()) return scene.get();
    return nullptr;
}

// The initialisers lean on the order of the members in the class: _park comes before what its
// container provides, _mGame before _level, _began before _freeAt and _lastLook. The level is read
// from CurrentLevel just once, so the next park needs a new player.
SensiblePlayer::SensiblePlayer(Game& game, Habits habits)
    : _process(game.process),
      _habits(habits),
      _park(*FindPark(game)),
      _mGame(_park.container.Get<MGame>()),
      _mIncome(_park.container.Get<MIncome>()),
      _mLevelUpgrades(_park.container.Get<MLevelUpgrades>()),
      _mLevelQuest(_park.container.Get<MLevelQuest>()),
      _questTrack(_park.container.Get<LevelQuestReward>()),
      _perksButton(*_park.Root().FindBelow<GlobalBuffButton>()),
      _purchases(_park.container.Get<BuildingPurchases>()),
      _config(_process.container.Get<GameConfig>()),
      _balance(_park.container.Get<RunningLevel>().Balance()),
      _level(*_mGame.CurrentLevel.Get()),
      _stats(_process.container.Get<LevelStats>()),
      _began(game.process.clock.GameTime()),
      _freeAt(_began),
      _lastLook(_began) {
    // Only quests that exist now are watched. The callbacks capture this, so the player must stay
    // at its address while _watching holds them.
    for (const auto& quest : _mLevelQuest.CurrentQuests())
        _watching.Add(quest->Completed.Subscribe([this](Quest* done) {
            _questsDone.push_back({done->Description(), _process.clock.GameTime() - _began});
        }));
    _watching.Add(_park.Root().FindBelow<SStationIncome>()->Paid.Subscribe([this](const Payout& payment) {
        // One payout counts as one visitor, whatever the sum. The cast throws if the owner of a
        // payout is no Component, and a BuildingInfo must be found above it.
        const auto& place = dynamic_cast<const Component&>(*payment.owner);
        ++_served[place.Owner().FindAbove<BuildingInfo>()->StationType()];
    }));
}

void SensiblePlayer::Step() {
    // Game time stands still at scale 0, so the check below would return every time: the push has
    // to come before it. Who is to be tapped isn't looked up; everybody is.
    if (_process.clock.TimeScale == 0) // the park waits for a tap on somebody
        for (PushableCharacterInfo* employee : _process.infos.OfType<PushableCharacterInfo>()) employee->InvokePush();
    const double now = _process.clock.GameTime();
    if (now < _lastLook + LooksEach) return;
    GoWhereTheLightIs();
    Measure();
    _lastLook = now;
    LeaveWindows(_park.container.Get<MUI>());
    NoteMilestones();
    if (_habits.buysPerks) BuyPerks();
    if (_habits.boostedShare > 0) UseBoost();
    // Returns right after LevelUp, so that nothing further down claims or buys in the park that is
    // being left.
    if (auto& map = _park.container.Get<MapController>(); _habits.goesOn && map.CanLevelUp()) return map.LevelUp();
    // This stands before the test of _freeAt, so new staff are unpacked even while the hand is
    // busy, and it costs no time.
    for (EmployeeInfo* hired : _process.infos.OfType<EmployeeInfo>())
        if (!hired->UnpackingInfo->UnpackingParams.Get().IsUnpacked)
            hired->UnpackingInfo->UnpackingParams.Set(UnpackingInfo::UnpackedUnpackingParams);
    // From here on actions take time. A quest sets _freeAt 2 seconds ahead and Choose sets it
    // after a purchase; a tap on a helper leaves it alone and so delays no purchase.
    if (now < _freeAt) return;
    if (_habits.doesQuests && DoQuests())
        _freeAt = now + QuestEffort;
    else if (!Choose())
        HurrySomebody();
}

// Returns after the first claim or tap, so that each one costs its own QuestEffort. Boxes, clothes
// and perks don't count: they may be dealt with in a look that still returns false and goes on to
// Choose.
bool SensiblePlayer::DoQuests() {
    const ScreenButton& boxes = _park.container.Get<MUI>().GetWindow<GameScreen>().Button("Boxes");
    if (boxes.Owner().IsActive()) boxes.Click();
    Dress();
    for (Quest* quest : _mLevelQuest.ShownQuests()) {
        if (_mLevelQuest.Claim(*quest)) return true;
        // With buysPerks set, Step has tried this already, so it matters only to players who
        // otherwise keep their gems.
        if (!_habits.buysPerks && dynamic_cast<const UpgradeGlobalBuffQuest*>(quest)) BuyPerks();
        if (!dynamic_cast<PushEmployeeQuest*>(quest)) continue;
        for (PushableCharacterInfo* employee : _process.infos.OfType<PushableCharacterInfo>()) {
            employee->InvokePush();
            return true;
        }
    }
    for (std::size_t step = 0; step < _questTrack.Steps(); ++step)
        if (_questTrack.Claim(step)) return true;
    return false;
}

// New buildings keep their first look; what a new zone brings, and what the park earned alone, is taken as it is.
void SensiblePlayer::LeaveWindows(const MUI& ui) {
    ui.GetWindow<PiggyBankScreen>().CloseByButton();
    ui.GetWindow<OfflineIncomePopup>()._closeButton->Click();
    ui.GetWindow<WelcomeMessagePopup>()._rewardButton->Click();
    ui.GetWindow<UIBuildingSkinsWindow>()._applyButton->Click();
    ui.GetWindow<ZoneUnlockedScreen>()._closeButton->Click();
    if (auto& presents = ui.GetWindow<DailyRewardPopup>(); presents.IsOpened.Get()) {
        presents.DailyGiftPanel()._collectButton->Click();
        presents.CloseByButton();
    }
    if (auto& stars = ui.GetWindow<RateUsPopup>(); stars.IsOpened.Get()) stars.CloseByButton();
    // Offers are sought among the loaded windows as well as the opened ones, so one that isn't
    // listed as opened is closed too.
    for (const auto& windows : {ui.GetOpenedWindows(), ui._windowLoaderModule.AllLoadedWindows()})
        for (Window* window : windows)
            if (auto* offer = dynamic_cast<OfferWindow*>(window)) offer->CloseByButton();
}

// A tutorial keeps everything else waiting until the player does what it shows.
void SensiblePlayer::GoWhereTheLightIs() {
    const MUI& ui = _park.container.Get<MUI>();
    auto& upgrades = ui.GetWindow<LevelUpgradeScreen>();
    // One branch runs in a look, and its place in the chain is its rank: with a loot box and the
    // shop both open, the box is emptied first and the shop waits for a later look.
    if (auto& box = ui.GetWindow<LootBoxScreen>(); box.IsOpened.Get()) {
        box._button->Click();
        box._collectButton->Click();
    } else if (auto& loot = ui.GetWindow<OutfitsLootScreen>(); loot.IsOpened.Get()) {
        loot._clickable->Click();
    } else if (upgrades.IsOpened.Get()) {
        // Takes the first record, if there is one, and leaves. While this window is open Wishes
        // offers only buildings, so closing it lets the other upgrades be weighed again.
        if (!upgrades.Records().empty()) upgrades.Records().front()->BuyButton().Button().Click();
        upgrades.CloseByButton();
    } else if (auto& perks = ui.GetWindow<GlobalBuffPopup>(); perks.IsOpened.Get()) {
        perks.Elements().front()->BuyButton()._innerButton->Click();
        perks.CloseButton().Click();
    } else if (auto& shop = ui.GetWindow<ShopWindow>(); shop.IsOpened.Get()) {
        shop.ShopTutorialButton().FreeButton().Click();
        if (shop.CloseButton().IsUsable())
            shop.CloseButton().Click();
        else // the player is to take the first travel box
            shop.Owner().FindBelow<TravelBoxButton>()->RewardedButton().Button().Click();
    } else if (const auto& outfits = ui.GetWindow<UIOutfitsPopup>(); outfits.IsOpened.Get()) {
        DressAsShown(outfits);
    } else if (auto& dialogue = ui.GetWindow<PlayerDialogueScreen>(); dialogue.IsOpened.Get()) {
        dialogue._clickedBack->Click();
    } else if (auto& map = ui.GetWindow<LevelsMapScreen>(); map.IsOpened.Get()) {
        if (!map._fullScreenButton->Owner().IsActiveItself()) map.CloseByButton(); // else it is being explained
    } else if (auto& announcement = ui.GetWindow<BusinessGrowthPopup>(); announcement.IsOpened.Get()) {
        announcement._goButton->Click();
    } else if (_park.container.Get<QueuedEventsController>().IsCurrentEventGlobal()) { // else the light goes already
        const auto& fader = ui.GetWindow<FadeScreen>();
        const Object* shown = fader.IsOpened.Get() ? fader.Target() : nullptr;
        // What is lit may be only a part of a button, so the button is sought upwards from it.
        // Without a target or a button this look clicks nothing.
        if (auto* button = shown ? shown->FindAbove<Button>() : nullptr) button->Click();
    }
}

// All but what the arrow points at is locked: a click elsewhere does nothing.
void SensiblePlayer::DressAsShown(const UIOutfitsPopup& outfits) {
    UIOutfitsUpgradePopup& upgrade = outfits.UpgradePopup();
    const UIOutfitsCardPopup& card = outfits.CardPopup();
    // One stage is handled in a look, and the next look reads the popups anew. A close button that
    // can be used means that the lesson is over, so it is tested before everything else; otherwise
    // an open popup would keep the player in the window.
    if (outfits._closeButton->_isInteractable) {
        upgrade.Close();
        outfits._closeButton->Click();
    } else if (upgrade.Owner().IsActive()) {
        if (upgrade._upgradeButton->IsUsable()) return upgrade._upgradeButton->Click();
        if (const UIOutfitsItemCard* spare = upgrade.GetCardForTutorial()) spare->CardButton().Click();
    } else if (card.Owner().IsActive()) {
        card.UseBtn().Click();
        card.UpgradeBtn().Click();
    } else {
        for (const PageButton& tab : outfits.PagesController().PageButtons()) tab.Button->Click();
        for (const auto& [part, pieces] : outfits.PagesController().UnlockedCards())
            for (const UIOutfitsItemCard* piece : pieces) piece->CardButton().Click();
    }
}

// What isn't worn is kept, as if for a set.
void SensiblePlayer::Dress() const {
    auto& outfits = _park.container.Get<MInventory>();
    if (!outfits.IsItemUpgradedOnce()) return; // nobody has shown yet how
    const OutfitsUpgradesConfig& upgrades = _process.container.Get<OutfitsConfig>().UpgradesConfig();
    // A piece without an all-profit buff pays 0. It still fills an empty place on the body, but
    // doesn't replace a piece that pays 0 or more.
    const auto pays = [&upgrades](const OutfitItem& piece) {
        const AllProfitBuff* profit = piece.Config.GetAllProfitBuff();
        return profit ? profit->GetCurrentPercentage(piece.Data.Level.Get(), upgrades, piece.Rarity()) : 0;
    };
    for (const auto& piece : outfits.Items()) {
        // Read anew for each piece, so that it is compared with what was put on a moment ago: of
        // 5, 20 and 10 % for the same body part, the 20 % stays on. Equal pieces aren't swapped.
        const auto* worn = outfits.AppliedItems().Find(piece->BodyPart());
        if (!worn || pays(*piece) > pays(**worn)) outfits.ApplyItem(piece);
    }
}

void SensiblePlayer::BuyPerks() const {
    if (!_perksButton.IsUnlocked()) return;
    auto& perks = _park.container.Get<GlobalBuffMediator>();
    GlobalBuffList* cheapest = nullptr;
    for (const auto& perk : perks.Lists())
        if (!perk->IsMax() && !perk->Kind().starts_with("OfflineIncome") && // what works while one plays
            (!cheapest || perk->NextCost() < cheapest->NextCost()))
            cheapest = perk.get();
    // Only the cheapest perk counts. If the balance doesn't reach for it nothing is bought, and
    // one call buys one at most.
    if (cheapest && cheapest->NextCost() <= _process.container.Get<GameStats>().HardBalance().Get())
        perks.Buy(*cheapest);
}

void SensiblePlayer::UseBoost() {
    auto& boost = _park.container.Get<IncomeBoostOffer>();
    const double passed = _process.clock.GameTime() - _began;
    // Boosted time is added up in looks. With a share of 0.5 and 100 seconds passed, a new offer
    // is taken at 40 boosted seconds but not at 50. A running boost is never extended, as this
    // branch comes first.
    if (boost.TimeRemaining() > 0)
        _boosted += LooksEach;
    else if (boost.WasShownYet() && passed >= _habits.firstAdAfter && _boosted < _habits.boostedShare * passed)
        boost.GetOffer();
}

void SensiblePlayer::Measure() {
    const double share = LooksEach / PaceOver;
    for (const auto& [type, building] : _level.Buildings) {
        double& pace = _pace[type];
        // The exchange empties the count for the next look. One visitor in a look is a rate of 4 a
        // second and lifts a pace of 0 to 4 * 0.0056, about 0.022. Types that served nobody are
        // visited too, so that their pace sinks.
        pace += (std::exchange(_served[type], 0) / LooksEach - pace) * share;
    }
}

// Who waits for money taps a helper on the way now and then, another one each time.
void SensiblePlayer::HurrySomebody() {
    const double now = _process.clock.GameTime();
    if (now < _nextTap) return;
    std::vector<PushableCharacterInfo*> walking;
    for (PushableCharacterInfo* employee : _process.infos.OfType<PushableCharacterInfo>())
        if (employee->Owner().Find<CharacterInfo>()->State.Get() == CharacterState::Walking)
            walking.push_back(employee);
    // An empty list would also make the modulo below divide by zero.
    if (walking.empty()) return;
    // The list is built anew each time and its length changes, hence the modulo: with 3 walking,
    // taps 0 to 3 go to helpers 0, 1, 2 and 0.
    walking[_taps++ % walking.size()]->InvokePush();
    _nextTap = now + TapsEach;
}

// What seems affordable soonest and pays back soonest. It is bought as soon as there is money for its first step. What
// costs less than a second brings in is bought without a thought.
bool SensiblePlayer::Choose() {
    // Before anybody has paid the income is 0; the minimum of 0.01 keeps the division below
    // finite.
    const double income = std::max(IncomePerSecond(), 0.01), money = _stats.Money.Get();
    double best = 0;
    std::optional<Wish> chosen;
    for (Wish& wish : Wishes()) {
        // Seconds until the money is there, plus seconds until it is earned back. With income 10
        // and money 50, price 100 and gain 2 score 5 + 50 = 55, while price 200 and gain 10 score
        // 15 + 20 = 35 and win, though dearer.
        const double score = wish.price < income
                                 ? 0
                                 : std::max(0., wish.price - money) / income + wish.price / std::max(wish.gain, 1e-9);
        // On a tie the earlier wish stays, so among several that score 0 the order of Wishes
        // decides.
        if (chosen && score >= best) continue;
        best = score;
        chosen = std::move(wish);
    }
    // When the best wish is out of reach, no cheaper one is bought in its place: the player saves
    // up. The test uses next, not price, because a building grows by one level at a time.
    if (!chosen || chosen->next > money || !chosen->buy()) return false;
    ++_bought;
    // Going on at the same place takes 0.3 seconds, so three levels of one building keep the hand
    // busy for 1.5 + 0.3 + 0.3 = 2.1 seconds. Taps are put off as well, until 10 seconds after the
    // hand is free.
    _freeAt = _process.clock.GameTime() + (chosen->place == _place ? 0.3 : chosen->effort);
    _nextTap = _freeAt + TapsEach;
    _place = chosen->place;
    return true;
}

std::vector<SensiblePlayer::Wish> SensiblePlayer::Wishes() {
    std::vector<Wish> wishes;
    for (const auto& [type, info] : _level.Buildings) {
        BuildingComponent& building = *info->BuildingComponent;
        if (building.ReactiveCanUpgrade().Get()) wishes.push_back(WishToGrow(building));
        if (building.ReactiveCanUnlock().Get() && building.BuildingInfo->BigUnlocked.Get())
            wishes.push_back(WishToBuild(building));
    }
    if (_park.container.Get<MUI>().GetWindow<LevelUpgradeScreen>().IsOpened.Get()) return wishes; // it sells the rest
    static constexpr int Shown = 30;
    const auto& offered = _mLevelUpgrades.LevelUpgradeSaveLoader().UncompletedUpgrades;
    // The 30 are taken before the test, so upgrades that are for later use up places among them.
    for (const BaseLevelUpgrade* upgrade : offered | std::views::take(Shown))
        if (!_mLevelUpgrades.IsForLater(*upgrade)) wishes.push_back(WishFor(*upgrade));
    return wishes;
}

// One level, or all up to the next star, which doubles the income.
SensiblePlayer::Wish SensiblePlayer::WishToGrow(BuildingComponent& building) const {
    const auto& prices = _balance.GetValueConfig(building.StationType()).PriceValueConfig();
    const int level = building.CurrentLvl(), most = _stats.BuildingMaxLevel.Get();
    const double now = IncomeAt(building, level);
    Wish wish{.place = building.Owner().name,
              .next = DoubleConverter::GetRightRounded(building.NextUpgradeCost()),
              .effort = 1.5,
              .buy = [this, &building] { return _purchases.Upgrade(building); }};
    double price = 0;
    // Weighs the next level alone against the whole way to the nearest star and keeps what pays
    // back sooner. If one level costs 10 for a gain of 1, and the star 100 for 20, then 5 seconds
    // beat 10 and the wish gets 100 and 20. Its next stays the cost of a single level.
    for (int to = level + 1; to <= most; ++to) {
        // Summed before the continue below, so that levels which are no candidates still count
        // towards the star. A price belongs to the level one leaves, hence to - 1.
        price +=
            prices.GetUpgradePrice(building.StationIndex, to - 1, _process.container.Get<GameStats>().LevelNumber());
        const bool isStar = _purchases.IsStar(to);
        if (to != level + 1 && !isStar) continue;
        const double gain = IncomeAt(building, to) - now + (isStar ? ZoneWorth() : 0);
        // A price of 0 means that no candidate has been taken yet; testing it first avoids 0 / 0.
        if (wish.price == 0 || price / gain < wish.price / wish.gain) {
            wish.price = price;
            wish.gain = gain;
        }
        if (isStar) break;
    }
    return wish;
}

// The first two stations by index get 1 added to their gain, which favours them while incomes are
// small. The place differs from the building's own name, so the first upgrade after building costs
// its full effort.
SensiblePlayer::Wish SensiblePlayer::WishToBuild(BuildingComponent& building) const {
    const double price = DoubleConverter::GetRightRounded(building.NextUpgradeCost());
    return {.place = building.Owner().name + " site",
            .price = price,
            .gain = IncomeAt(building, 1) + (building.StationIndex < 2 ? 1 : 0),
            .next = price,
            .effort = 5,
            .buy = [this, &building] { return _purchases.Unlock(building); }};
}

// The cast throws for anything but a FloatUpgrade, so Wishes may pass no other kind. The buy
// function keeps a reference to the upgrade, which must still exist when Choose calls it.
SensiblePlayer::Wish SensiblePlayer::WishFor(const BaseLevelUpgrade& upgrade) {
    const double price = DoubleConverter::GetRightRounded(_mLevelUpgrades.CostOf(upgrade));
    return {.place = "upgrades",
            .price = price,
            .gain = GainOf(dynamic_cast<const FloatUpgrade&>(upgrade)),
            .next = price,
            .effort = 2.5,
            .buy = [this, &upgrade] { return _mLevelUpgrades.Buy(upgrade); }};
}

// A guess, as players make it.
double SensiblePlayer::GainOf(const FloatUpgrade& upgrade) const {
    const double income = IncomePerSecond(), value = static_cast<double>(upgrade.ProvidedValue());
    // The provided value is taken as the new multiplier, not as an addition: 1.5 where 1.2 holds
    // now gives 0.25.
    const auto faster = [value](const Reactive<float>& now) { return value / static_cast<double>(now.Get()) - 1; };
    // With income 100 and 10 visitors, 2 more count as 0.6 * 100 * 2 / 10 = 12 a second. The
    // maximum here and the 1 + for employees keep a count of zero out of the divisor.
    if (dynamic_cast<const AddCustomerUpgrade*>(&upgrade))
        return 0.6 * income * value / std::max(1, _stats.VisitorAmount.Get());
    if (dynamic_cast<const AddEmployeeUpgrade*>(&upgrade))
        return 0.6 * income * value / (1 + _stats.EmployeeAmount.Get());
    if (dynamic_cast<const AccelerateCustomersMotion*>(&upgrade))
        return 0.4 * income * faster(_stats.VisitorSpeedMultiplier);
    if (dynamic_cast<const AccelerateEmployeeMotion*>(&upgrade))
        return 0.4 * income * faster(_stats.EmployeeSpeedMultiplier);
    const auto* ofStation = dynamic_cast<const StationUpgrade*>(&upgrade);
    // What is left works on the whole park, with its value as a factor: 1.5 is worth half the
    // income.
    if (!ofStation) return income * (value - 1);
    const BuildingComponent& component = *_level.Buildings.at(ofStation->StationType())->BuildingComponent;
    // Doubling the speed of a station counts as 0.3 of its income; doubling it by another station
    // upgrade counts as all of it.
    const double share = dynamic_cast<const ChangeStationSpeed*>(&upgrade) ? 0.3 : 1;
    return share * IncomeAt(component, component.CurrentLvl()) * (value - 1);
}

double SensiblePlayer::VisitorsServed(StationType type) const {
    const auto pace = _pace.find(type);
    // Without this floor a building that had no payout lately would have a gain of about 0, and
    // its upgrades would seem never to pay back.
    return std::max(pace == _pace.end() ? 0 : pace->second, ExpectedPace / 4);
}

double SensiblePlayer::IncomeAt(const BuildingComponent& building, int level) const {
    const StationType type = building.StationType();
    // The level tested is the one the building has now, not the one asked about: a site has no
    // visitors to measure, whatever level is being estimated.
    const double pace = building.CurrentLvl() == 0 ? ExpectedPace : VisitorsServed(type);
    return pace * _balance.GetValueConfig(type).IncomeValueConfig().GetRawProfit(building.StationIndex, level) *
           static_cast<double>(BuildingComponent::GetAutoMultiplier(level, _config) *
                               _mIncome.GetIncomeMultiplier(type));
}

double SensiblePlayer::IncomePerSecond() const {
    double sum = 0;
    // Uses the measured pace without the floor of VisitorsServed, so the sum is 0 until somebody
    // has paid.
    for (const auto& [type, building] : _level.Buildings)
        if (building->IsActive.Get() && _pace.contains(type))
            sum += _pace.at(type) * _mIncome.IncomeOf(*building->BuildingComponent);
    return sum;
}

double SensiblePlayer::ZoneWorth() const {
    const LevelProgression& zones = *_level.LevelProgression();
    const auto next = static_cast<std::size_t>(_stats.StarsLevel.Get()) + 1;
    if (next >= zones._buildingUnlockDatas.size()) return 0;
    const int missing = zones._levelStarsDatas[next].StarsAmount - _mGame.LevelStarsAmount.Get();
    const BuildingInfo& first = *zones._buildingUnlockDatas[next].LevelProgressionBuildingInfos.front()->BuildingInfo;
    // Spreads the income of the next zone's first building over the stars still missing: 12 a
    // second with 3 missing makes 4 for each star. After the last zone a star adds nothing here.
    return IncomeAt(*first.BuildingComponent, 1) / std::max(missing, 1);
}

void SensiblePlayer::NoteMilestones() {
    const auto note = [this](const std::string& name) {
        // A negative answer means not noted yet, so each name is kept once, with the time of the
        // first look that saw it.
        if (SecondsOf(name) < 0) _milestones.push_back({name, _process.clock.GameTime() - _began});
    };
    for (const auto& [type, building] : _level.Buildings)
        if (building->IsActive.Get()) note(building->Owner().name);
    // Counts up from 2 instead of noting just the newest zone, so two zones opened between looks
    // are both noted. At a StarsLevel of 0 the loop doesn't run.
    for (int zone = 2; zone <= _stats.StarsLevel.Get() + 1; ++zone) note("zone " + std::to_string(zone));
    if (_mGame.LevelCompleted.Get()) note("all at the top");
    if (_mGame.IsMaxStarLevel()) note("complete");
    if (_mLevelQuest.AreAllQuestsGot().Get()) note("all quests");
}

double SensiblePlayer::SecondsOf(const std::string& milestone) const {
    for (const Milestone& reached : _milestones)
        if (reached.name == milestone) return reached.seconds;
    return -1;
}
