/*
 * Gets the bot through the park's windows by pressing their buttons. GoWhereTheLightIs gives a
 * turn to the first open window of a fixed list, through the overload of Use that fits its type,
 * and taps what the fader lights only if none of them is open. Leave takes presents and closes
 * offers, while Open goes the other way and enters a window from the park's screen. No progress is
 * stored: many of the Use methods do one step and return, and the next look goes on from what the
 * windows show then.
 */
#include "app/player/WindowGuide.h"

#include <algorithm>

#include "assistant/invites/AssistantInvitesPopup.h"
#include "assistant/window/AssistantInvitePlate.h"
#include "assistant/window/AssistantPopup.h"
#include "candyshop/window/CandyShopEventPopup.h"
#include "economy/buying/BuyButton.h"
#include "economy/buying/HoldableBuyButton.h"
#include "economy/perks/GlobalBuffElement.h"
#include "economy/perks/GlobalBuffPopup.h"
#include "economy/upgrades/LevelUpgradeRecord.h"
#include "economy/upgrades/LevelUpgradeScreen.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Button.h"
#include "events/announcing/AnnouncePopup.h"
#include "events/challenge/window/ChallengeEventPopup.h"
#include "events/icecream/HEAnnouncePopups.h"
#include "events/icecream/shops/HESoftShopPlacement.h"
#include "events/icecream/shops/HESoftShopScreen.h"
#include "events/icecream/track/HEScreenPage.h"
#include "events/icecream/window/HEMainScreen.h"
#include "events/icecream/window/HybridEventInfoPopup.h"
#include "meta/deck/MetaCardUI.h"
#include "meta/research/MetaLootBoxScreen.h"
#include "meta/slots/AssetsPopup.h"
#include "meta/slots/MetaCardSlot.h"
#include "meta/slots/MetaCardsPanel.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "monetisation/offers/OfferWindow.h"
#include "monetisation/piggybank/view/PiggyBankScreen.h"
#include "monetisation/shop/AdAttemptButton.h"
#include "monetisation/shop/GemShopBuyButton.h"
#include "monetisation/shop/window/ShopWindow.h"
#include "outfits/cards/UIOutfitsItemCard.h"
#include "outfits/cards/UIOutfitsPagesController.h"
#include "outfits/popups/UIOutfitsCardPopup.h"
#include "outfits/popups/UIOutfitsUpgradePopup.h"
#include "outfits/window/UIOutfitsPopup.h"
#include "outfits/window/UIOutfitsSetsPanel.h"
#include "outfits/window/UIOutfitsSetsPanelItem.h"
#include "park/employees/AssistantInfo.h"
#include "park/offline/OfflineIncomePopup.h"
#include "park/screen/GameScreen.h"
#include "park/skins/window/BuildingSkinCard.h"
#include "park/skins/window/UIBuildingSkinsWindow.h"
#include "park/speech/PlayerDialogueScreen.h"
#include "progression/map/BusinessGrowthPopup.h"
#include "progression/map/LevelsMapScreen.h"
#include "progression/map/MapController.h"
#include "progression/map/MapLeaderboardPopup.h"
#include "progression/quests/window/LevelQuestContentController.h"
#include "progression/quests/window/LevelQuestPanel.h"
#include "progression/quests/window/LevelQuestPanelButton.h"
#include "progression/quests/window/LevelQuestPopup.h"
#include "progression/quests/window/LevelQuestRewardButton.h"
#include "progression/quests/window/LevelQuestRewardPanelController.h"
#include "progression/zones/ZoneUnlockedScreen.h"
#include "rewards/boxes/opening/LootBoxScreen.h"
#include "rewards/boxes/opening/OutfitsLootScreen.h"
#include "rewards/boxes/window/LootBoxInfoPopup.h"
#include "rewards/daily/window/DailyRewardPanel.h"
#include "rewards/daily/window/DailyRewardPopup.h"
#include "rewards/travelbox/window/TravelBoxButton.h"
#include "settings/RateUsPopup.h"
#include "start/greetings/WelcomeMessagePopup.h"
#include "ui/base/MUI.h"
#include "ui/fade/FadeScreen.h"
#include "ui/queue/QueuedEventsController.h"
#include "ui/screen/ScreenButton.h"

namespace {

void CloseWhatIsOffered(const MUI& ui) {
    for (const auto& windows : {ui.GetOpenedWindows(), ui._windowLoaderModule.AllLoadedWindows()})
        for (Window* window : windows)
            if (dynamic_cast<OfferWindow*>(window) || dynamic_cast<AnnouncePopup*>(window)) window->CloseByButton();
}

} // namespace

// Whether there is a map is settled once, here; its windows are looked up only in a park that has
// one.
WindowGuide::WindowGuide(Scene& park)
    : _ui(park.container.Get<MUI>()),
      _queue(park.container.Get<QueuedEventsController>()),
      _hasMap(park.container.Has<MapController>()) {}

// What a new zone brings, and what the park earned alone, is taken as it is.
void WindowGuide::Leave(const MUI& ui) {
    // Most of these are pressed without asking whether they are open, so this can run with every
    // look, whatever is on the screen.
    ui.GetWindow<LootBoxInfoPopup>().CloseByButton(); // it lies over the shop
    ui.GetWindow<PiggyBankScreen>().CloseByButton();
    ui.GetWindow<OfflineIncomePopup>()._closeButton->Click();
    ui.GetWindow<WelcomeMessagePopup>()._rewardButton->Click();
    Use(ui.GetWindow<UIBuildingSkinsWindow>());
    ui.GetWindow<ZoneUnlockedScreen>()._closeButton->Click();
    if (auto& presents = ui.GetWindow<DailyRewardPopup>(); presents.IsOpened.Get()) {
        // The gift is collected before the popup is closed.
        presents.DailyGiftPanel()._collectButton->Click();
        presents.CloseByButton();
    }
    ui.GetWindow<AssistantInvitesPopup>().CloseByButton();
    if (auto& stars = ui.GetWindow<RateUsPopup>(); stars.IsOpened.Get()) stars.CloseByButton();
    CloseWhatIsOffered(ui);
}

// A new building keeps the look that is proposed, or gets the first one without an ad.
void WindowGuide::Use(const UIBuildingSkinsWindow& looks) {
    // While nothing can be applied yet, a free card is picked and applying is left to a later
    // look. If no card is free, nothing is clicked.
    if (looks._applyButton->IsUsable()) return looks._applyButton->Click();
    const auto free = std::ranges::find_if(looks._cards, [](const auto& card) { return card->_freeView->IsActive(); });
    if (free != looks._cards.end()) (*free)->_button->Click();
}

void WindowGuide::OpenWhatWaits() const {
    // Unlike Open, this doesn't wait for the queue to be empty.
    if (const ScreenButton& boxes = _ui.GetWindow<GameScreen>().Button("Boxes"); boxes.Owner().IsActive())
        boxes.Click();
}

bool WindowGuide::Open(const char* button) const {
    const ScreenButton& way = _ui.GetWindow<GameScreen>().Button(button);
    // With an event in the queue or an unusable button nothing is clicked, and false lets the
    // caller do something else in the same turn. True only says that the button was clicked.
    if (_queue.HasCurrentEvent() || !way.Owner().Find<Button>()->IsUsable()) return false;
    way.Click();
    return true;
}

bool WindowGuide::GoForQuestRewards() const { return Open("Quest"); }
bool WindowGuide::GoForSetRewards() const { return Open("Outfits"); }

bool WindowGuide::IsTakingRewards() const {
    // These are the windows that the quest and outfit buttons lead to. Act holds still while
    // either is open, so that the looks can empty it step by step.
    return _ui.GetWindow<LevelQuestPopup>().IsOpened.Get() || _ui.GetWindow<UIOutfitsPopup>().IsOpened.Get();
}

// A tutorial keeps everything else waiting until the player does what it shows.
void WindowGuide::GoWhereTheLightIs() const {
    // The chain stops at the first open window, so one window gets a turn per look and the order
    // of the list is the order of precedence. A window added here needs an overload of Use as
    // well.
    const bool isDone =
        UseOpened<LootBoxScreen>() || UseOpened<OutfitsLootScreen>() || UseOpened<MetaLootBoxScreen>() ||
        UseOpened<LevelUpgradeScreen>() || UseOpened<GlobalBuffPopup>() || UseOpened<ShopWindow>() ||
        UseOpened<UIOutfitsPopup>() || UseOpened<LevelQuestPopup>() || UseOpened<PlayerDialogueScreen>() ||
        (_hasMap &&
         (UseOpened<MapLeaderboardPopup>() || UseOpened<LevelsMapScreen>() || UseOpened<BusinessGrowthPopup>())) ||
        UseOpened<CandyShopEventPopup>() || UseOpened<HybridEventInfoPopup>() || UseOpened<HESoftShopScreen>() ||
        UseOpened<HEMainScreen>() || UseOpened<AssistantPopup>() || UseOpened<ChallengeEventPopup>();
    if (!isDone && _queue.IsCurrentEventGlobal()) TapWhatIsLit(); // else the light goes already
}

template <class Window>
bool WindowGuide::UseOpened() const {
    auto& window = _ui.GetWindow<Window>();
    if (!window.IsOpened.Get()) return false;
    // The overload is chosen by the window's type when this is compiled. Afterwards the turn
    // counts as used, even if Use found nothing to press.
    Use(window);
    return true;
}

void WindowGuide::TapWhatIsLit() const {
    const auto& fader = _ui.GetWindow<FadeScreen>();
    // Without an open fader, or with one that has no target, there is nothing to tap.
    const Object* shown = fader.IsOpened.Get() ? fader.Target() : nullptr;
    if (!shown) return;
    // The light may fall on a part of something, so what can be pressed is looked for further up.
    // An assistant has no click of its own here; its event is raised instead.
    if (auto* button = shown->FindAbove<Button>()) button->Click();
    if (auto* assistant = shown->FindAbove<AssistantInfo>()) assistant->AssistantPushed.Raise();
}

// One thing after the other, as the cards move up.
void WindowGuide::Use(LevelQuestPopup& quests) {
    // Completed quests come first, then the steps of the track, and the window closes when neither
    // has anything left. Two completed quests and one available step thus take four looks, the
    // last of them for closing.
    for (const LevelQuestPanel* quest : quests.ContentController().Panels())
        if (quest->State() == LevelQuestPanelState::Completed) {
            // The button's object may hold several buttons, and all of them are clicked.
            for (Button* button : quest->Button().Owner().FindAllBelow<Button>()) button->Click();
            return;
        }
    for (const LevelQuestRewardButton* step : quests.Owner().FindBelow<LevelQuestRewardPanelController>()->Buttons())
        if (step->State() == LevelQuestRewardState::Available) return step->_button->Click();
    // Once this has closed the window, IsTakingRewards no longer holds Act back.
    quests.Owner().FindPath("Body/Head/Close")->Find<Button>()->Click();
}

void WindowGuide::Use(LootBoxScreen& box) {
    // How far the opening has come isn't asked; both buttons get a click in every look.
    box._button->Click();
    box._collectButton->Click();
}

void WindowGuide::Use(CandyShopEventPopup& quests) {
    quests._bigButton->Click(); // its lesson waits for that
    quests._closeButton->Click();
}

void WindowGuide::Use(MetaLootBoxScreen& found) { found._actionButton->Click(); }

void WindowGuide::Use(OutfitsLootScreen& loot) { loot._clickable->Click(); }

// In its lesson an idea gets its place first, then what that opens is bought.
void WindowGuide::Use(LevelUpgradeScreen& upgrades) {
    const auto& ideas = *upgrades.Owner().FindBelow<MetaCardsPanel>();
    // The choice of ideas is dealt with before anything behind it, and its first card is good
    // enough.
    if (const auto& choice = ideas.AssetsPopup(); choice.Owner().IsActive() && !choice.Cards().empty())
        return choice.Cards().front()->Button().Click();
    const MetaCardSlot& place = *ideas.Slots().front();
    // An exit that is locked is the sign of the lesson. Pressing the empty place comes before
    // buying, and a later look picks the card if a choice has opened.
    if (upgrades.IsExitLocked() && !place.IsTaken()) return place._button->Click();
    const auto& records = upgrades.Records();
    const auto isShown = [](const LevelUpgradeRecord* record) { return record->BuyButton().Button().IsUsable(); };
    // In the lesson the first record with a usable button is bought, wherever it stands in the
    // list; outside it, the very first record is tried. An empty list gives end() both ways, and
    // nothing is bought.
    const auto next = upgrades.IsExitLocked() ? std::ranges::find_if(records, isShown) : records.begin();
    if (next != records.end()) (*next)->BuyButton().Button().Click();
    upgrades.CloseByButton();
}

void WindowGuide::Use(GlobalBuffPopup& perks) {
    // Buys the first perk in the list and leaves. There has to be at least one, as front() of an
    // empty list is undefined.
    perks.Elements().front()->BuyButton()._innerButton->Click();
    perks.CloseButton().Click();
}

void WindowGuide::Use(ShopWindow& shop) {
    shop.ShopTutorialButton().FreeButton().Click();
    // A close button that can't be used shows that the lesson is still on. The free box is taken
    // then, and closing is tried again right after.
    if (!shop.CloseButton().IsUsable())
        shop.Owner().FindBelow<TravelBoxButton>()->RewardedButton().Button().Click(); // its lesson
    shop.CloseButton().Click();
}

// While a lesson locks all but what the arrow points at, a click elsewhere does nothing.
void WindowGuide::Use(UIOutfitsPopup& outfits) {
    // The upgrade popup goes before the window it belongs to.
    if (outfits.UpgradePopup().Owner().IsActive()) return Use(outfits.UpgradePopup());
    // An unusable close button means a lesson is on, and cards are tried instead of looking for
    // rewards.
    if (!outfits._closeButton->IsUsable()) return UseCards(outfits);
    outfits.PagesController().ContainsUncollectedReward() ? TakeSetReward(outfits) : outfits._closeButton->Click();
}

void WindowGuide::TakeSetReward(const UIOutfitsPopup& outfits) {
    UIOutfitsPagesController& pages = outfits.PagesController();
    // Changing the page takes this look; the reward itself is taken in a later one, when the page
    // with the sets is the current one.
    if (pages.CurrentPage() != PageContentType::Sets)
        return std::ranges::find(pages.PageButtons(), PageContentType::Sets, &PageButton::ContentType)->Button->Click();
    // One reward a look. As long as another is uncollected, the window stays open and the next
    // look comes back here.
    for (const UIOutfitsSetsPanelItem* set : outfits.Owner().FindBelow<UIOutfitsSetsPanel>()->Items())
        if (set->IsRewardAvailable.Get()) return set->_rewardButton->Click();
}

void WindowGuide::Use(UIOutfitsUpgradePopup& upgrade) {
    // Closing goes first, so an upgrade is made only while the popup can't be left. If the upgrade
    // isn't possible yet, the card that the tutorial wants is put in, and a later look can press
    // the button.
    if (upgrade._closeButtons.front()->IsUsable()) return upgrade.Close();
    if (upgrade._upgradeButton->IsUsable()) return upgrade._upgradeButton->Click();
    if (const UIOutfitsItemCard* spare = upgrade.GetCardForTutorial()) spare->CardButton().Click();
}

void WindowGuide::UseCards(const UIOutfitsPopup& outfits) {
    // With a card open, using it is preferred, and upgrading is the way on when it can't be used.
    if (const UIOutfitsCardPopup& card = outfits.CardPopup(); card.Owner().IsActive())
        return (card.UseBtn().IsUsable() ? card.UseBtn() : card.UpgradeBtn()).Click();
    // Which tab or card the arrow points at isn't known here, so all of them are clicked, tabs
    // before cards.
    for (const PageButton& tab : outfits.PagesController().PageButtons()) tab.Button->Click();
    for (const auto& [part, pieces] : outfits.PagesController().UnlockedCards())
        for (const UIOutfitsItemCard* piece : pieces) piece->CardButton().Click();
}

void WindowGuide::Use(MapLeaderboardPopup& ranking) { ranking.CloseByButton(); }
void WindowGuide::Use(PlayerDialogueScreen& dialogue) { dialogue._clickedBack->Click(); }

void WindowGuide::Use(LevelsMapScreen& map) {
    if (!map._fullScreenButton->Owner().IsActiveItself()) map.CloseByButton(); // else it is being explained
}

void WindowGuide::Use(BusinessGrowthPopup& announcement) { announcement._goButton->Click(); }

void WindowGuide::Use(HybridEventInfoPopup& rules) { rules.CloseByButton(); }

void WindowGuide::Use(ChallengeEventPopup& challenge) { challenge.CloseByButton(); }

void WindowGuide::Use(HESoftShopScreen& treats) {
    // There may be no treat to scroll to; then the shop is just closed.
    if (const HESoftShopPlacement* treat = treats.ScrollToTreat()) treat->_buyButton->Click();
    treats.CloseByButton();
}

// It is only open while it is being explained.
void WindowGuide::Use(HEMainScreen& stand) {
    // Without the lock the lesson is over, and the window is left at once.
    if (!stand.IsLockedForTutorial.Get()) return stand.CloseByButton();
    const Button& serve = stand.Page().ConvertButton().Button();
    // Press and release are raised one after the other in place of a click, so the button isn't
    // left held down when the look ends.
    serve.PointerDown.Raise();
    serve.PointerUp.Raise();
    // The steps are all tried in each look, from serving to the free reward to the shop, without
    // asking which of them the lesson has reached.
    stand.Page().Record(0).FreeButton().Click();
    stand.SoftShopButton().Click();
}

// Whom the lesson shows.
void WindowGuide::Use(AssistantPopup& candidates) {
    candidates.CurrentPlate().NextOfferButton().Click();
    // The plate is fetched again, as the click before it may have brought up another one.
    candidates.CurrentPlate().InviteButton().Click();
}
