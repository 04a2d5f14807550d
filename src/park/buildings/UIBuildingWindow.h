#pragma once
#include <optional>

#include "engine/scene/Math.h"
#include "ui/base/PoolableWindow.h"
#include "ui/elements/PopupAlignmentSetter.h"

class BuildingComponent;
class CanvasGroup;
class HoldableBuyButton;
class InputZoned;
class MCamera;
class MUI;
class MVibration;
class SafeAreaHelper;
class Screen;
class UIClickableZone;

// Hangs over a building and follows it over the screen, until the player touches the park.
class UIBuildingWindow : public PoolableWindow {
public:
    using Super = Window;
    static constexpr float LerpPower = 24; // how quickly it follows
    static constexpr float TopRows = 340;  // units that the main screen takes above

    Ref<Rect> _body; // its pivot is the tip of the tail
    Ref<CanvasGroup> _canvasGroup;
    Ref<PopupAlignmentSetter> _alignmentSetter;
    float _standsOut = 0; // units by which something on it is higher than its body

    Signal<> EventRewardReceived; // an upgrade reached a star

    void Construct(InputZoned& input);
    static constexpr auto Inject = &UIBuildingWindow::Construct;

    virtual void Init(BuildingComponent& building, Object& pivot, Alignment alignment);
    virtual std::string SourceType() const { return {}; }
    virtual Vec3 LastStarPosition() const { return Vec3(0); } // on the screen
    ::HoldableBuyButton* HoldableBuyButton = nullptr;

    bool LiesAbove() const;                   // its building, and not below that
    static bool IsParkCovered(const MUI& ui); // by a window over which it would lie
    void LateUpdate() override;

protected:
    Tween FadeOut() override;
    void FadeIn() override;
    void OnOpened() override;
    void OnClosed() override;

    void KeepInSight(); // what was just bought: the park moves back only if that can be seen from there
    BuildingComponent* Building = nullptr;
    friend Container;
    struct Needs {
        MUI& mUI;
        MCamera& mCamera;
        MVibration& mVibration;
        const SafeAreaHelper& safeAreaHelper;
        const UIClickableZone& uIClickableZone;
        const Screen& screen;
    };
    Given<Needs> _needs;

private:
    void CloseAtATouch();
    void UpdatePosition(bool immediate);
    void MakeRoom();
    void GiveRoomBack();
    Vec2 TipOnScreen(Vec3 cameraGoes = Vec3(0)) const; // once the camera has gone so far
    Vec2 KeptOnScreen(Vec2 tip) const;
    float Lower(Vec2 tip) const;
    Vec2 FreeSides() const;

    Ref<Object> _pivot;
    Alignment _alignment = Alignment::TopCenter;
    bool _isInFront = false; // and points at the foot of the building
    struct Room {
        Vec3 parkWasAt, parkIsAt;
    };
    std::optional<Room> _room;    // that the park made by moving
    std::optional<Vec2> _restsAt; // a finger that is on the park since before it opened
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(UIBuildingWindow, (), (_body, _canvasGroup, _alignmentSetter, _standsOut))
