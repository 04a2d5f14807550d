#include "tutorials/street/LostPitchTutorial.h"

#include "engine/widgets/Rect.h"
#include "meta/bossfight/window/BossScreen.h"
#include "meta/cards/MetaInventory.h"
#include "meta/city/MetaController.h"
#include "meta/city/MetaMainScreen.h"
#include "meta/road/window/IdleRunningScreen.h"
#include "meta/street/BossRunningController.h"
#include "tutorials/TutorialKind.h"
#include "ui/base/MUI.h"

static const TutorialKind<LostPitchTutorial> lostPitchTutorialKind;

Task<> LostPitchTutorial::Teach() {
    for (;;) {
        co_await Next{_needs->mUI.GetWindow<BossLoseScreen>().Closing};
        co_await Next{_needs->metaController.Street().SwitchedToIdle};
        if (_needs->metaInventory.CanUpgradeAny()) co_await LeadToDeck();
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
    co_await Until{[this] { return !IsInCity(); }};
    HideArrow();
}
