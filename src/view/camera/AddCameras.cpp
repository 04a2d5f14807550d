/*
 * Makes the touch handling in the scene's container, takes the cameras from a template, binds
 * camera and zone there too, and feeds the zone with touches in the events phase.
 */
#include "view/camera/AddCameras.h"

#include "core/Process.h"
#include "engine/widgets/WidgetTouches.h"
#include "engine/world/physics/Collisions.h"
#include "view/camera/CameraMover.h"
#include "view/camera/MCamera.h"
#include "view/input/Fingers.h"
#include "view/input/InputZoned.h"
#include "view/tapping/UIClickableZone.h"

MCamera& AddCameras(Process& process, Scene& scene) {
    scene.container.Make<Collisions>();
    scene.container.Make<Fingers>();
    scene.container.Get<Fingers>(); // follows the touches before anybody else does
    InputZoned& input = scene.container.Make<InputZoned>();

    Object& cameras = process.templates.Instantiate("cameras/Park", scene.Root());
    MCamera& camera = scene.container.Bind(*cameras.Find<MCamera>());
    UIClickableZone& zone = scene.container.Bind(*cameras.Find<UIClickableZone>());
    input.SetZone(zone);
    const auto* widgets = process.container.Has<WidgetTouches>() ? &process.container.Get<WidgetTouches>() : nullptr;
    // Where there are WidgetTouches the zone gets only what no widget took, else all touches. The
    // phase keeps references, so the zone and the touches must live as long as it does.
    scene.phases.Add(Phase::Events, [&zone, widgets, &touches = process.touches] {
        zone.Take(widgets ? widgets->NotTaken() : touches.Now());
    });
    cameras.SetActive(true);
    return camera;
}
