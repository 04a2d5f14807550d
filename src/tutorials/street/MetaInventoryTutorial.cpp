/*
 * Teaches the deck as soon as the player is in the city with enough cards: into the building, one
 * card upgraded if it can be, and out again. Teach holds the city, TeachThere the deck and
 * TeachLevels the popup of the card. Idle ads are stopped on the street from the moment of
 * subscribing, before the lesson begins, and are allowed again when it ends.
 */
#include "tutorials/street/MetaInventoryTutorial.h"

#include <algorithm>

#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollView.h"
#include "meta/cards/MetaInventory.h"
#include "meta/city/MetaMainScreen.h"
#include "meta/deck/CardPreviewPopup.h"
#include "meta/deck/MetaCardUI.h"
#include "meta/deck/MetaInventoryScreen.h"
#include "monetisation/ads/breaks/NoActionsInterstitials.h"
#include "saves/PrefsManager.h"
#include "tutorials/TutorialKind.h"
#include "tutorials/street/UsingMetaCardTutorial.h"
#include "ui/base/MUI.h"

static const TutorialKind<MetaInventoryTutorial> metaInventoryTutorialKind;

static constexpr int LeastCards = 2;

CityObjectData* MetaInventoryTutorial::Opens() const { return &City()._inventoryBuildingData; }

void MetaInventoryTutorial::Subscribe() {
    const MetaController& street = _needs->metaController;
    NoActionsInterstitials& idleAds = _needs->noActionsInterstitials;
    // Follows each visit to the street, so a player who leaves before he has enough cards has the
    // ads back in the meantime.
    _withoutIdleAds.Add(street.Awaken.Subscribe([&idleAds] { idleAds.SwitchIsStopped(true); }));
    _withoutIdleAds.Add(street.Disposed.Subscribe([&idleAds] { idleAds.SwitchIsStopped(false); }));
    StreetTutorial::Subscribe();
}

void MetaInventoryTutorial::AllowIdleAds() {
    // The subscriptions go first, or the next Awaken would stop the ads again. Calling this twice
    // does no harm: both the undo in Teach and its normal course do so.
    _withoutIdleAds.Clear();
    _needs->noActionsInterstitials.SwitchIsStopped(false);
}

Task<> MetaInventoryTutorial::Teach() {
    // With one card it goes on waiting; the second one starts the lesson.
    co_await UntilInCity([this] { return CardAmount() >= LeastCards; });
    Begin();
    Hold([this] { AllowIdleAds(); });
    City().SwitchRunningLocked(true);
    City().SwitchResearchLocked(true);
    const auto exit = HoldExit();
    co_await Say({"InventoryMenuDialogue0"}, 0.2f);
    City().SwitchBuildingInteractableTo(City()._inventoryBuildingData, true);
    PointAt(*City()._inventoryBuildingData.UIRect, City());
    co_await Next{_needs->metaController.SwitchedToInventory};
    Reached(TutorialKey::MetaInventoryClicked);
    HideArrow();
    // The hold on the city's exit is needed only until he is in the deck, where TeachThere takes
    // over.
    exit->Release();
    co_await TeachThere();
    AllowIdleAds();

    if (!_needs->prefsManager.HasKey(UsingMetaCardTutorial::EndedKey)) { // there is more to learn in the park
        City().SwitchBuildingLocked(true);
        PointAt(City().CloseButtonRect(), City());
        co_await Next{City().Exited};
        HideArrow();
    }
    // Reported when he leaves the city if the park has more to teach, else as soon as the deck has
    // closed.
    Reached(TutorialKey::MetaInventoryExitClicked);
}

Task<> MetaInventoryTutorial::TeachThere() {
    auto& deck = _needs->mUI.GetWindow<MetaInventoryScreen>();
    HoldDeck();
    const auto growing = std::ranges::find_if(
        deck.Cards(), [this](const MetaCardUI* it) { return _needs->metaInventory.CanUpgrade(*it->ShownCard()); });
    // Without a card he can upgrade, the levels are replaced by a line of dialogue, and the way
    // out is still taught.
    if (growing == deck.Cards().end())
        co_await Say({"IdeasLackDollars"}, 0.2f);
    else
        co_await TeachLevels(**growing);
    deck.SetExitLocked(false);
    // Only the way out is left now; this also replaces the condition set in TeachLevels.
    deck.LockCardsIf([](const MetaCard&) { return true; });
    PointFromBelow(deck.CloseButtonRect(), deck);
    co_await Next{deck.Closing};
    HideArrow();
    co_await Next{deck.Closed1};
}

Task<> MetaInventoryTutorial::TeachLevels(const MetaCardUI& growing) {
    auto& deck = _needs->mUI.GetWindow<MetaInventoryScreen>();
    CardPreviewPopup& popup = deck.PreviewPopup();
    // Compared by address, so just the shown card itself stays open, not another with equal
    // values.
    deck.LockCardsIf([&growing](const MetaCard& card) { return &card != growing.ShownCard().get(); });
    co_await Say({"InventoryMechanicDialogue0", "InventoryMechanicDialogue1"}, 0.2f);
    co_await LeadToCard(growing, TutorialKey::MetaCardClicked);
    popup.SwitchUpgradeLocked(false);
    PointAt(popup.UpgradeBtnRect(), deck);
    while (co_await Next{popup.Upgraded}) Reached(TutorialKey::MetaCardUpgraded);
    // The signal that ends the loop above carries false but is an upgrade too, so it is told here.
    // The logger reports the key once, however many upgrades there were.
    Reached(TutorialKey::MetaCardUpgraded);
    HideArrow();
    co_await Say({"InventoryMechanicDialogue2"}, 0.2f);
    // The popup belongs to the deck and is used for other cards later, so its locks are lifted
    // before it closes.
    popup.SetExitLocked(false);
    popup.SwitchStarUpgradeLocked(false);
    popup.Close();
}
