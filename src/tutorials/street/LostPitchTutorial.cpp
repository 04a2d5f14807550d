/*
 * Waits in an endless loop for lost fights and, when the lose screen advised stronger ideas, leads
 * the player from the road to the deck. Nothing is locked on the way, so he may turn elsewhere.
 */
#include "tutorials/street/LostPitchTutorial.h"

#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "meta/bossfight/window/BossScreen.h"
#include "meta/city/MetaController.h"
#include "meta/city/MetaMainScreen.h"
#include "meta/road/window/IdleRunningScreen.h"
#include "meta/street/BossRunningController.h"
#include "tutorials/TutorialKind.h"
#include "ui/base/MUI.h"

static const TutorialKind<LostPitchTutorial> lostPitchTutorialKind;

Task<> LostPitchTutorial::Teach() {
    for (;;) {
        const auto& lost = _needs->mUI.GetWindow<BossLoseScreen>();
        co_await Next{lost.Closing};
        // Noted before the next wait, as the label need not hold this advice any longer once the
        // street has switched.
        const bool isDeckAdvised = lost._advice->_term == "StrongerIdeas"; // else something comes before it
        co_await Next{_needs->metaController.Street().SwitchedToIdle};
        if (isDeckAdvised) co_await LeadToDeck();
    }
}

Task<> LostPitchTutorial::LeadToDeck() {
    auto& road = _needs->mUI.GetWindow<IdleRunningScreen>();
    LetRunnerSay("DeckFirst");
    PointFromBelow(road.LeaveButtonRect(), road);
    co_await Next{road.Closing};
    HideArrow();
    co_await Frames{1};
    if (!IsInCity()) co_return; // he tries again at once
    PointAt(*City()._inventoryBuildingData.UIRect, City());
    // Ends whichever way he leaves the city, by the deck or not.
    co_await Until{[this] { return !IsInCity(); }};
    HideArrow();
}
