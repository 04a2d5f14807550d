/*
 * Shows how a card gets its star, from the loot box where the chance for it turns up to the
 * upgrade in the deck. Teach closes the windows in between and opens the deck itself; TeachStar
 * then leaves one way open at a time.
 */
#include "tutorials/street/MetaCardStarUpgradingTutorial.h"

#include <algorithm>

#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollView.h"
#include "meta/cards/MetaInventory.h"
#include "meta/deck/CardPreviewPopup.h"
#include "meta/deck/CardUpgradePopup.h"
#include "meta/deck/MetaCardUI.h"
#include "meta/deck/MetaInventoryScreen.h"
#include "meta/research/MetaLootBoxScreen.h"
#include "meta/research/ResearchScreen.h"
#include "tutorials/TutorialKind.h"
#include "ui/base/MUI.h"

static const TutorialKind<MetaCardStarUpgradingTutorial> metaCardStarUpgradingTutorialKind;

Task<> MetaCardStarUpgradingTutorial::Teach() {
    auto& found = _needs->mUI.GetWindow<MetaLootBoxScreen>();
    // Both must hold at once: an upgrade that is available while the window is closed doesn't
    // start the lesson.
    co_await Until{[this, &found] { return found.IsOpened.Get() && _needs->metaInventory.UpgradeAvailable().Get(); }};
    Begin();
    found.OfferNothing();
    co_await Until{[&found] { return found.CanExit(); }};
    co_await Say({"MetaCardStarLevelDialogue0"}, 0.3f);
    found.Close();
    _needs->mUI.CloseWindow<ResearchScreen>();
    _needs->metaController.OpenInventory();
    co_await TeachStar();
}

Task<> MetaCardStarUpgradingTutorial::TeachStar() {
    auto& deck = _needs->mUI.GetWindow<MetaInventoryScreen>();
    CardPreviewPopup& popup = deck.PreviewPopup();
    HoldDeck();
    // True means locked, so no card can be tapped until the deck has finished its animation.
    deck.LockCardsIf([](const MetaCard&) { return true; });
    co_await Next{deck.AnimationEnded};
    const auto card =
        std::ranges::find_if(deck.Cards(), [](const MetaCardUI* it) { return it->ShownCard()->CanUpgradeStarLevel(); });
    // If no card can take a star, the lesson ends here without reporting a step.
    if (card != deck.Cards().end()) {
        deck.LockCardsIf([](const MetaCard& it) { return !it.CanUpgradeStarLevel(); });
        co_await LeadToCard(**card, TutorialKey::StarUpgradingMetaCardClicked);
        popup.SwitchStarUpgradeLocked(false);
        PointFromBelow(popup.StarUpgradeBtnRect(), deck);
        co_await Next{popup.UpgradePopup().Opening};
        HideArrow();
        // The preview underneath is freed already, while the popup on top keeps its exit locked
        // until the star is given.
        popup.SetExitLocked(false);
        popup.SwitchUpgradeLocked(false);
        popup.UpgradePopup().SetExitLocked(true);
        popup.UpgradePopup().SwitchUpgradeLocked(true);
        co_await Seconds{0.5};
        // The button opens half a second after the popup, so a tap left over from opening it
        // doesn't buy the star unseen.
        popup.UpgradePopup().SwitchUpgradeLocked(false);
        PointFromBelow(popup.UpgradePopup().UpgradeBtnRect(), deck);
        co_await Next{popup.UpgradePopup().Upgrading};
        Reached(TutorialKey::StarUpgradingClicked);
    }
}
