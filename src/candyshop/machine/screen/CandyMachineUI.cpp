/*
 * Runs the close-up of the machine and links its controller to the quest panel. While the window
 * is open the world camera is off, and each catch sends its items from the hand's place on the
 * screen to the quests. LateUpdate fits the machine's camera to the free room, using the _distance
 * that the opening motion eases from 1.4 to 1. The other methods only switch and fill widgets when
 * they are called.
 */
#include "candyshop/machine/screen/CandyMachineUI.h"

#include <fmt/format.h>

#include <algorithm>

#include "candyshop/machine/CandyMachineBalanceProvider.h"
#include "candyshop/machine/CandyMachineController.h"
#include "candyshop/machine/screen/CandyMachineQuestPanel.h"
#include "candyshop/machine/screen/CandyMachineWheelPanel.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Diorama.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/WidgetMotion.h"
#include "engine/world/camera/Camera.h"
#include "view/camera/MCamera.h"

static const ContentKind<CandyMachineUI> candyMachineUIKind;

CandyMachineController& CandyMachineUI::Controller() const {
    // The diorama must already hold "Inside" with the controller in it, as the result is
    // dereferenced at once.
    return *_machine->FindPath("Inside")->Find<CandyMachineController>();
}

// The park needn't be drawn behind it.
void CandyMachineUI::OnOpened() {
    Window::OnOpened();
    _needs->mCamera.WorldCamera().SetEnabled(false);
    _catches = Controller().CatchIsShown.Subscribe([this](const auto& caught) {
        // The hand moves, so its place is taken at the moment of the catch.
        _questPanel->FlyToQuests(caught, OnScreen(Controller().candyHand.head->Position()));
    });
    static constexpr double Approach = 0.5; // seconds
    Moving().Value(1.4f, 1, Approach, [this](float distance) { _distance = distance; }).With(Ease::OutCubic).On(*this);
}

void CandyMachineUI::OnClosing() {
    _catches = {};
    _needs->mCamera.WorldCamera().SetEnabled(true);
}

Vec2 CandyMachineUI::OnScreen(Vec3 inMachine) const {
    const Rect& shown = *_machine->Owner().Find<Rect>();
    const auto corners = shown.Corners();
    // Dividing by the size gives a fraction of the picture, which is then laid between two
    // opposite corners. With corners (100, 200) and (500, 800), a fraction of (0.5, 0.25) lands at
    // (300, 350).
    const Vec2 place = _machine->FindPath("Camera")->Find<Camera>()->WorldToScreen(inMachine) / shown.Size();
    return glm::mix(corners[0], corners[2], place);
}

void CandyMachineUI::SwitchView(bool superGame) {
    // The token icons don't change here: they follow _isSuper at the next UpdateTokens.
    _isSuper = superGame;
    for (const auto& object : _defaultObjects) object->SetActive(!superGame);
    for (const auto& object : _superObjects) object->SetActive(superGame);
}

void CandyMachineUI::HideMeta() const {
    for (const auto& part : _metaParts) part->Owner().SetActive(false);
}

void CandyMachineUI::ShowMeta(bool immediate) const {
    static constexpr double FadeIn = 0.77; // seconds
    for (const auto& part : _metaParts) {
        // A fade that is still running would go on changing the alpha set below.
        Moving().Kill(*part);
        part->Owner().SetActive(true);
        part->_alpha = 1;
        if (!immediate) FadeTo(Moving(), *part, 1, FadeIn).From(0).With(Ease::Linear);
    }
}

void CandyMachineUI::SetButton(bool active) const {
    _pushButton->Owner().SetActive(active);
    _pushedButton->SetActive(!active);
}

void CandyMachineUI::UpdateTokens(int amount) const {
    const int places = static_cast<int>(_tokens.size());
    // Dark icons come first: with 5 places and 3 tokens, the first two are dark and the last three
    // lit. More tokens than places light them all, while the text still gives the full number.
    const int dark = std::clamp(places - amount, 0, places);
    for (int i = 0; i < places; ++i)
        _tokens[static_cast<std::size_t>(i)]->SetIcon(i < dark ? "TokenOff" : _isSuper ? "TokenSuper" : "Token");
    _amount->SetText(fmt::format("{}/{}", amount, CandyMachineBalanceProvider::FullAmount));
}

void CandyMachineUI::LateUpdate() {
    auto& camera = *_machine->FindPath("Camera")->Find<Camera>();
    const auto height = [](const Rect& rect) { return rect.Corners()[1].y - rect.Corners()[0].y; };
    const Rect& screen = *_machine->Owner().Find<Rect>();
    // Scene units for one pixel of the screen. The larger of two needs wins: the machine's height
    // in the room, and the least width across the screen. With a room 770 high, a screen 1000 high
    // and an aspect of 0.5, these are 0.01 and 0.0112. So 0.0112 is taken, the orthographic size
    // is 5.6 at distance 1, and exactly 5.6 units are seen across.
    const float pixel = std::max(_machineHeight / height(*_room), _leastWidth / camera.Aspect() / height(screen));
    camera._orthographicSize = _distance * pixel * height(screen) / 2;
    // Taken once, before the first shift. Read anew on each frame, it would include the last shift
    // and the camera would drift away.
    if (!_eye) _eye = camera.Owner().LocalPosition();
    // A room above the middle of the screen moves the camera down, which makes the machine appear
    // higher.
    camera.Owner().SetLocalPosition(*_eye +
                                    Vec3(0, pixel * (screen.MiddleOnScreen().y - _room->MiddleOnScreen().y), 0));
}
