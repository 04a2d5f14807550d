#pragma once
#include <boost/describe.hpp>

#include "engine/world/camera/Camera.h"
#include "engine/world/camera/VirtualCamera.h"

class CameraMovementBoundaries;
class CameraMover;
class CameraZoomModule;
class MouseClickableRaycaster;
class QuestCameraMover;

// The cameras of a park: the one that the player moves, and those that take over for a while.
class MCamera : public Component {
public:
    static constexpr bool IsPerScene = true;

    Ref<Camera> _worldCamera; // the one that draws
    Ref<::CameraMover> _cameraMover;
    Ref<CameraZoomModule> _zoomModule;
    Ref<VirtualCamera> _mainCamera;
    Ref<VirtualCamera> _buildingCamera; // a close look at one building
    Ref<::MouseClickableRaycaster> _mouseClickableRaycaster;
    Ref<::QuestCameraMover> _questCameraMover;

    Camera& WorldCamera() const { return *_worldCamera; }
    ::CameraMover& CameraMover() const { return *_cameraMover; }
    CameraZoomModule& ZoomModule() const { return *_zoomModule; }
    VirtualCamera& MainCamera() const { return *_mainCamera; }
    ::MouseClickableRaycaster& MouseClickableRaycaster() const { return *_mouseClickableRaycaster; }
    ::QuestCameraMover& QuestCameraMover() const { return *_questCameraMover; }
    float CameraSize() const { return _mainCamera->_orthographicSize; }
    Vec3 MovedInside(Vec3 place, float margin) const; // sideways, so many units from the edge of what the player sees
    Vec3 BeforeAll(Vec3 place) const; // towards the player: it looks the same there, but nothing hides it

    void InitializeCameraMover(CameraMovementBoundaries& info); // again with each new zone

    void SetMainCamera() { Show(*_mainCamera); }
    void SetBuildingCamera(Object& target, float targetVolume); // the larger its volume, the farther away
    float GetOrthographicSize(float targetVolume) const;

private:
    void Show(VirtualCamera& camera);
};
BOOST_DESCRIBE_STRUCT(MCamera, (),
                      (_worldCamera, _cameraMover, _zoomModule, _mainCamera, _buildingCamera, _mouseClickableRaycaster,
                       _questCameraMover))
