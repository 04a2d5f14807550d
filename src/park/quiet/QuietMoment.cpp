#include "park/quiet/QuietMoment.h"

#include <algorithm>

#include "engine/content/Services.h"
#include "engine/frame/Clock.h"
#include "park/buildings/UIBuildingWindow.h"
#include "park/screen/GameScreen.h"
#include "park/skins/UIBuildingSkinsWindow.h"
#include "ui/base/EmptyWindow.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"
#include "view/camera/MCamera.h"
#include "view/camera/QuestCameraMover.h"
#include "view/input/Fingers.h"

static const ServiceKind<QuietMoment> quietMomentKind;

bool QuietMoment::IsNow() const {
    const auto& screen = _needs->mUI.GetWindow<GameScreen>();
    return !_needs->queuedEventsController.HasCurrentEvent() && screen.IsOpened.Get() && !screen.HasOpenList() &&
           IsAloneOverPark(screen);
}

bool QuietMoment::IsAloneOverPark(const Window& window) const {
    return std::ranges::all_of(_needs->mUI.GetOpenedWindows(), [&window](const Window* open) {
        return open == &window || dynamic_cast<const GameScreen*>(open) || dynamic_cast<const EmptyWindow*>(open);
    });
}

bool QuietMoment::IsPlayerBuying() const {
    return std::ranges::any_of(_needs->mUI.GetOpenedWindows(), [](const Window* window) {
        return dynamic_cast<const UIBuildingWindow*>(window) || dynamic_cast<const UIBuildingSkinsWindow*>(window);
    });
}

bool QuietMoment::IsPlayerBusy() const {
    return IsPlayerBuying() || _needs->mCamera.QuestCameraMover().IsVisitingHelpers();
}

Task<> QuietMoment::Lasting(double seconds, double untouched) const {
    for (double quiet = 0, still = 0; quiet < seconds || still < untouched;) {
        co_await Frames{1};
        const double step = _needs->clock.DeltaTime();
        quiet = IsNow() && !IsPlayerBusy() ? quiet + step : 0;
        still = _needs->fingers.Count() == 0 ? still + step : 0;
    }
}
