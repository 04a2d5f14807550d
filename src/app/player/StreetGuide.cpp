/*
 * Plays the street scene in visits. Step clicks the way there once _nextVisit has come, and while
 * the street is active it takes one look at a time. No plan of a visit is stored: each look
 * presses what the open window offers, and the next one goes on from whatever that opened.
 * _runsBefore, _hasLost and _hasPaidGems are set afresh by Go and carry what has happened from
 * look to look, until UseCity clicks the exit and sets the time of the next visit.
 */
#include "app/player/StreetGuide.h"

#include <algorithm>
#include <ranges>

#include "app/player/SensibleBuyer.h"
#include "core/Process.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Rect.h"
#include "meta/balance/CoreLevel.h"
#include "meta/bossfight/window/BossFightScreen.h"
#include "meta/bossfight/window/BossScreen.h"
#include "meta/cards/MetaInventory.h"
#include "meta/city/MetaMainScreen.h"
#include "meta/deck/CardPreviewPopup.h"
#include "meta/deck/CardUpgradePopup.h"
#include "meta/deck/MetaInventoryScreen.h"
#include "meta/research/MResearchCenter.h"
#include "meta/research/MetaLootBoxScreen.h"
#include "meta/research/ResearchAttemptController.h"
#include "meta/research/ResearchButtons.h"
#include "meta/research/ResearchScreen.h"
#include "meta/road/window/IdleRunningAccelerationButton.h"
#include "meta/road/window/IdleRunningScreen.h"
#include "meta/running/DashBalance.h"
#include "meta/running/IdleCurrencyController.h"
#include "meta/running/IdleRunningProgress.h"
#include "park/screen/FootButton.h"
#include "park/screen/GameScreen.h"
#include "park/speech/PlayerDialogueScreen.h"
#include "progression/quests/MLevelQuest.h"
#include "progression/quests/kinds/SpendingQuests.h"
#include "rewards/boxes/opening/LootBoxScreen.h"
#include "rewards/boxes/opening/OutfitsLootScreen.h"
#include "rewards/meta/MetaRewards.h"
#include "saves/PrefsManager.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"
#include "ui/screen/ScreenButton.h"

static constexpr double BetweenVisits = 600; // seconds
static constexpr std::chrono::hours BetweenAds(24);
static constexpr double WorthADash = 20; // seconds of what the park earns

void StreetGuide::Step() {
    Scene* street = _process.scenes.Find("Meta");
    if (street && street->container.Get<MUI>().Owner().IsActive())
        LookAround(*street);
    else if (_process.clock.GameTime() >= _nextVisit)
        Go();
}

void StreetGuide::Go() {
    const ScreenButton& way = _park.container.Get<MUI>().GetWindow<GameScreen>().Button("WharfStreet");
    // Neither this return nor the next moves _nextVisit, so the way is tried again with each look
    // until it is free.
    if (!way.Owner().IsActiveItself() || way.isLocked) return;
    if (_park.container.Get<QueuedEventsController>().HasCurrentEvent()) return;
    // Taken before the click, so that a higher level later on means a run was finished in this
    // visit.
    _runsBefore = _process.container.Get<IdleRunningProgress>().CurrentLevel().Get();
    _hasLost = _hasPaidGems = false;
    way.Click();
}

// A button of a closed window can't be pressed.
void StreetGuide::LookAround(Scene& street) {
    // Each window that covers the others ends the look, so nothing beneath it is pressed in the
    // same one.
    MUI& ui = street.container.Get<MUI>();
    // These cover all else.
    if (const auto& words = ui.GetWindow<PlayerDialogueScreen>(); words.IsOpened.Get())
        return words._clickedBack->Click();
    if (const auto& clothes = ui.GetWindow<OutfitsLootScreen>(); clothes.IsOpened.Get())
        return clothes._clickable->Click();
    if (const auto& box = ui.GetWindow<LootBoxScreen>(); box.IsOpened.Get()) {
        box._button->Click();
        return box._collectButton->Click();
    }

    ui.GetWindow<MetaLootBoxScreen>()._actionButton->Click();
    ui.GetWindow<BossWinScreen>()._closeBack->Click();
    ui.GetWindow<BossChapterScreen>()._closeBack->Click();
    // The windows above are clicked without asking, but this one has to be checked, as _hasLost
    // changes the rest of the visit: no more dashes or pitches, and gems may go into ideas.
    if (const auto& loss = ui.GetWindow<BossLoseScreen>(); loss.IsOpened.Get()) {
        _hasLost = true;
        loss._closeBack->Click();
    }
    // Books are used up first; the free button gets its turn only when the one for books can't be
    // used.
    const ResearchButtons& pay = ui.GetWindow<ResearchScreen>().Buttons();
    (pay._booksButton->IsUsable() ? pay._booksButton : pay._freeButton)->Click();
    ui.GetWindow<ResearchScreen>().CloseByButton();
    if (ui.GetWindow<MetaInventoryScreen>().IsOpened.Get()) return UseDeck(ui);
    if (ui.GetWindow<BossFightScreen>().IsOpened.Get()) return Pitch(ui);
    if (auto& run = ui.GetWindow<IdleRunningScreen>(); run.IsOpened.Get()) {
        // Goes on speeding up while the level is the one the visit began with. Having come at
        // level 7, it closes the window at 8, or earlier if a dash costs too much.
        if (CanDash() && _process.container.Get<IdleRunningProgress>().CurrentLevel().Get() == _runsBefore)
            run.AccelerationButton()._button->Click();
        else
            run.CloseByButton();
        return;
    }
    if (ui.GetWindow<MetaMainScreen>().IsOpened.Get()) UseCity(street);
}

bool StreetGuide::CanDash() const {
    if (_hasLost) return false;
    // A completed level is worth going to whatever the price, so this comes before the money is
    // looked at.
    if (_process.container.Get<IdleRunningProgress>().IsLevelCompleted().Get()) return true;
    const double money = _process.container.Get<LevelStats>().Money.Get();
    // The price must fit both what is there and 20 seconds of income: with 500 in hand and 10 a
    // second the limit is 200, so 150 is paid and 250 isn't.
    return _park.container.Get<DashBalance>().AccelerationPrice().Get() <=
           std::min(money, WorthADash * _buyer.IncomePerSecond());
}

// The cheapest level first.
void StreetGuide::Spend() const {
    auto& ideas = _process.container.Get<MetaInventory>();
    // Collected first, so that what has gathered is there when levels are bought.
    _process.container.Get<IdleCurrencyController>().CollectAllIdleCurrency(InvestCoinSource::popup_closing);
    std::vector<MetaInventory::Card> all = ideas.SortedCards();
    for (const MetaInventory::Card& idea : all) ideas.UpgradeStarLevel(*idea);
    // any_of stops at the first upgrade that succeeds, and the list is sorted again because that
    // level has grown: 1, 1, 3 becomes 2, 1, 3 and then 1, 2, 3. An idea that can't be upgraded is
    // passed over, and a round without any success ends it.
    do std::ranges::sort(all, {}, &MetaCard::Level);
    while (std::ranges::any_of(all, [&](const MetaInventory::Card& idea) { return ideas.Upgrade(*idea); }));
}

void StreetGuide::PutBestToWork() const {
    auto& ideas = _process.container.Get<MetaInventory>();
    const int places = MetaConfig::GetCardSlotAmount(GetCoreLevel(_process.container.Get<PrefsManager>()));
    std::vector<MetaInventory::Card> best = ideas.SortedCards();
    // The strongest come first. Between equals, one that has a slot goes ahead (false sorts before
    // true), so ideas of the same power don't push each other out.
    std::ranges::sort(best, {}, [](const MetaInventory::Card& idea) {
        return std::pair(-idea->Power(), idea->AssignedSlot.Get() == 0);
    });
    // The weaker ones have to leave before the next loop, which only fills places that are empty.
    for (std::size_t i = static_cast<std::size_t>(places); i < best.size(); ++i) ideas.TakeOutOfSlot(*best[i]);
    // Slot 0 means no place, and places count from 1. Ideas that already have one stay where they
    // are.
    for (const MetaInventory::Card& idea : best | std::views::take(places))
        for (int place = 1; place <= places && idea->AssignedSlot.Get() == 0; ++place)
            if (!ideas.CardIn(place)) ideas.PutIntoSlot(*idea, place);
}

void StreetGuide::LookForBetterIdeas(Scene& street) {
    auto& center = street.container.Get<MResearchCenter>();
    const Instant now = _process.clock.Now();
    // The time is moved on only if the box did open; otherwise the next look tries again. This
    // wait runs on the clock's Now, whereas visits are timed in game time.
    if (_watchesAds && now >= _nextAd && center.OpenFreeBox()) {
        _nextAd = now + BetweenAds;
        return;
    }
    // Gems are paid at most once a visit, and not while a quest needs them for perks. A purchase
    // that fails leaves the flag unset and may be tried again.
    if (_hasLost && !_hasPaidGems && !NeedsGems()) _hasPaidGems = center.BuyWithGems();
}

bool StreetGuide::NeedsGems() const {
    return std::ranges::any_of(_park.container.Get<MLevelQuest>().CurrentQuests(), [](const auto& quest) {
        return !quest->IsCompleted() && dynamic_cast<const UpgradeGlobalBuffQuest*>(quest.get());
    });
}

// Lessons lock all but what they lead to.
void StreetGuide::UseCity(Scene& street) {
    MUI& ui = street.container.Get<MUI>();
    auto& city = ui.GetWindow<MetaMainScreen>();
    const auto visit = [](const CityObjectData& building) { building.UIRect->Owner().Find<Button>()->Click(); };
    const auto& progress = _process.container.Get<IdleRunningProgress>();
    const auto& research = _process.container.Get<ResearchAttemptController>();
    const bool isLed = city.IsLessonOn();
    // In a lesson the deck is visited only while research isn't active; once both are, research
    // goes first.
    if (isLed && city._inventoryBuildingData.UIRect->Owner().IsActive() &&
        !city._researchBuildingData.UIRect->Owner().IsActive())
        return visit(city._inventoryBuildingData);
    if (city._researchBuildingData.UIRect->Owner().IsActive() && research.CanResearch().Get() &&
        (_process.container.Get<GameStats>().BusinessBooks.Get() > 0 || !research.IsRewarded()))
        return visit(city._researchBuildingData);
    // Nothing is spent or moved while a lesson leads.
    if (!isLed) {
        LookForBetterIdeas(street);
        Spend();
        PutBestToWork();
    }
    // Asks the same as LookAround does for the run's window, which would otherwise be closed again
    // as soon as it opened.
    if (progress.CurrentLevel().Get() == _runsBefore && CanDash()) visit(city._bankBuildingData);
    // The visit just made may have closed the city, so its state is read again before the exit is
    // touched.
    if (!city.IsOpened.Get() || city.IsExitLocked.Get()) return;
    if (isLed || progress.CurrentLevel().Get() > _runsBefore || !CanDash()) {
        city._exitButton->Click();
        // The wait counts from leaving: out at 1000, the next visit is due at 1600.
        _nextVisit = _process.clock.GameTime() + BetweenVisits;
    }
}

void StreetGuide::UseDeck(const MUI& ui) {
    auto& deck = ui.GetWindow<MetaInventoryScreen>();
    CardPreviewPopup& idea = deck.PreviewPopup();
    // Works from the innermost popup outwards, one layer a look: the star upgrade, then the
    // preview of an idea, then the deck itself.
    if (CardUpgradePopup& star = idea.UpgradePopup(); star.Owner().IsActive()) {
        star._upgradeBtn->Click();
        return star.Close();
    }
    if (!idea.Owner().IsActive()) {
        for (const MetaCardUI* card : deck.Cards()) card->Button().Click();
        return deck.CloseByButton();
    }
    if (!idea.IsStarUpgradeLocked()) idea._starUpgradeBtn->Click();
    idea._upgradeBtn->Click();
    idea.Close();
}

// Once a visit: who isn't convinced wants better ideas first.
void StreetGuide::Pitch(const MUI& ui) {
    auto& desk = ui.GetWindow<BossFightScreen>();
    if (_hasLost) return desk.CloseByButton();
    for (const MetaCardUI* card : desk.Cards())
        if (!card->Owner().FindPath("Chosen")->IsActiveItself()) card->Button().Click();
    desk._fightButton->Click();
}
