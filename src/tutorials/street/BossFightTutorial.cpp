/*
 * Leads the player through his first fight: choose a card, then press the button. The lesson waits
 * for the street to switch and for the opening animation, then opens its locks one by one as the
 * awaited signals come.
 */
#include "tutorials/street/BossFightTutorial.h"

#include "engine/widgets/Button.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollView.h"
#include "meta/bossfight/office/MBossFight.h"
#include "meta/bossfight/window/BossFightScreen.h"
#include "meta/street/BossRunningController.h"
#include "tutorials/TutorialKind.h"
#include "ui/base/MUI.h"

static const TutorialKind<BossFightTutorial> bossFightTutorialKind;

Task<> BossFightTutorial::Teach() {
    co_await Next{_needs->metaController.Street().SwitchedToBoss};
    Begin();
    auto& office = dynamic_cast<MBossFight&>(*_needs->metaController.Street().BossFight());
    BossFightScreen& screen = office.Screen();
    co_await Next{office.AnimatedAtStart};
    office.isFightLocked = office.isTransitLocked = true;
    // Scrolling is turned off further down and is turned on again only by this undo.
    Hold([&office, &screen] {
        office.isFightLocked = false;
        screen.Scroll().SetEnabled(true);
    });
    screen._leave->SetActive(false);
    co_await SayAndLeave({"BossMechanicDialogue0", "BossMechanicDialogue1"}, 0.2f, screen._mainRoot->Owner());
    // Without a card to point at, the lesson goes straight on to the button.
    if (screen.FirstBossCard()) {
        PointFromBeside(*screen.FirstBossCard()->Owner().Find<Rect>(), screen); // between the bar and the button
        screen.Scroll().SetEnabled(false);
        co_await Next{office.UICardSelected};
        Reached(TutorialKey::BossCardClicked);
    }
    office.isFightLocked = false;
    // The choice is made: the cards are locked so that it stands while the arrow is on the button.
    office.exitsToMenuAfterFight = office.areCardsLocked = true;
    PointFromBeside(*screen.FightButton().Owner().Find<Rect>(), screen); // above it are the ideas
    co_await Next{screen.FightClicked};
    Reached(TutorialKey::BossFightClicked);
}
