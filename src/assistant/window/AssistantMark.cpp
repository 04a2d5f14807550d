/*
 * Keeps a speech bubble over the assistant's head and turns a tap on it into AssistantClicked.
 * FollowState reacts to changes of the timer's state, while OnSight does the rest on each run: it
 * finds the head, has Words choose the text and leaves it to Place to fit the bubble between edges
 * and obstacles or to hide it. Place also sets _isPassing, which IsOtherMeantAt reads to decide
 * whether a tap belongs to the bubble or to the park.
 */
#include "assistant/window/AssistantMark.h"

#include <algorithm>
#include <cmath>

#include "assistant/candidates/AssistantItemsController.h"
#include "assistant/visits/AssistantTimer.h"
#include "assistant/window/AssistantUIMediator.h"
#include "core/systems/Infos.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/LetsThrough.h"
#include "engine/widgets/Rect.h"
#include "engine/world/camera/Camera.h"
#include "park/characters/CharacterInfo.h"
#include "park/employees/AssistantInfo.h"
#include "park/employees/EmployeeInfo.h"
#include "park/speech/DialogueBubble.h"
#include "park/speech/DialogueInfo.h"
#include "ui/base/MUI.h"
#include "view/camera/MCamera.h"
#include "view/camera/QuestCameraMover.h"
#include "view/tapping/MouseClickableRaycaster.h"

using enum AssistantState;

static const ContentKind<AssistantMark> assistantMarkKind;

void AssistantMark::Wake() {
    _bubble->Owner().Add<LetsThrough>().isWanted = [this](Vec2 onScreen) { return IsOtherMeantAt(onScreen); };
    _lifetime.Add(
        _bubble->Owner().Find<Button>()->Clicked.Subscribe([this] { _needs->assistantUIMediator.AssistantClicked(); }));
    _lifetime.Add(_needs->assistantTimer.State.Subscribe([this](AssistantState state) { FollowState(state); }));
}

void AssistantMark::FollowState(AssistantState state) {
    _bubble->Owner().Find<CoversPark>()->_withoutRoom =
        state == Used ? WithoutRoom::StaysAway : WithoutRoom::CoversAllButButtons;
    const bool isHere = state != NotAvailable && state != Animating && state != ForceSpawn;
    // The exchange tests the presence of the step before while storing the new one, so the goodbye
    // starts only when he goes straight from being here to NotAvailable, not from Animating or
    // ForceSpawn. At game time 100 with _goodbye at 5 it lasts until 105.
    if (std::exchange(_wasHere, isHere) && state == NotAvailable)
        _saysGoodbyeUntil = _needs->clock.GameTime() + _goodbye;
}

void AssistantMark::OnSight() {
    static constexpr Vec3 Hat(0, 0.5f, 0); // over the head, in metres
    const AssistantState state = _needs->assistantTimer.State.Get();
    bool isSpeaking = false;
    for (const AssistantInfo* assistant : _needs->infos.OfType<AssistantInfo>()) {
        const DialogueInfo& speech = *assistant->EmployeeInfo->CharacterInfo->DialogueInfo;
        // Left alone once he is NotAvailable, so that the goodbye stays where he was last.
        if (state != NotAvailable) _head = speech.DialoguePoint->Position() + Hat;
        isSpeaking = speech.CurrentDialogue.Get() != nullptr; // until it has vanished
    }
    const std::string words = isSpeaking ? "" : Words(state);
    _bubble->Owner().SetActive(!words.empty());
    if (words.empty()) return _aside.Begin();
    if (words != _text->Text()) {
        _text->SetText(words);
        _bubble->Owner().Find<Row>()->Rebuild(); // its place depends on its width
    }
    Place();
}

std::string AssistantMark::Words(AssistantState state) const {
    const bool isVisitingOthers = _needs->mCamera.QuestCameraMover().IsVisitingHelpers(); // who say the same
    if (state == Available && _needs->assistantUIMediator.MayOpen() && !isVisitingOthers)
        return _needs->texts.Get("Tap me!");
    const AssistantItemsController& candidates = _needs->assistantItemsController;
    if (state == Used) return candidates.ProfitText(candidates.CurrentOutfit());
    // What is left is the goodbye: it needs NotAvailable and the time that FollowState has set.
    if (state != NotAvailable || _needs->clock.GameTime() >= _saysGoodbyeUntil) return "";
    // Rounded to the nearest, not down: 100 / 60 = 1.67 gives 2, and less than 30 gives 0.
    return _needs->texts.Get("AssistantBackIn", std::lrint(_needs->assistantTimer.UsedTimeLeft() / 60));
}

// Whole, or not at all.
void AssistantMark::Place() {
    static constexpr float Margin = 16; // units, to the edges of the screen
    const Object& screen = *_bubble->Owner().Parent();
    Vec2 place(screen.ToLocal(Vec3(_needs->mCamera.WorldCamera().WorldToScreen(_head), 0)));
    const float edge = screen.Find<Rect>()->Size().x / 2, room = edge - _bubble->Size().x / 2 - Margin;
    // With a screen 1000 wide and a bubble of 200, edge is 500 and room 500 - 100 - 16 = 384: a
    // head at 450 has its bubble pulled in to 384, but one at 520 is out of view and isn't pulled
    // back.
    if (std::abs(place.x) < edge) place.x = std::clamp(place.x, -room, room);
    const Vec2 low = _needs->mUI.GetUIPositionCentred(screen.ToWorld(Vec3(place + _bubble->Low(), 0)));
    const auto aside = Obstacles(_needs->mUI, &_bubble->Owner()).WayOff(low, low + _bubble->Size());
    const Vec2 half = _needs->mUI.ScaledRectSize() * 0.5f, at = low + aside.value_or(Vec2(0));
    // Without a way off the obstacles there is no place at all. Otherwise both corners must lie on
    // the screen, judged where the bubble will end up and not where it is on its way there.
    const bool isWhole =
        aside && glm::all(glm::greaterThanEqual(at, -half)) && glm::all(glm::lessThanEqual(at + _bubble->Size(), half));
    _bubble->Owner().SetActive(isWhole);
    if (!isWhole) return _aside.Begin();
    const Vec2 moved = _aside.Follow(*aside, _needs->clock);
    _bubble->SetAnchoredPosition(place + moved);
    // Still more than 16 units short of its place, so while he works taps go past it.
    _isPassing = glm::distance(moved, *aside) > Margin;
}

// Outside Used this is false, and the bubble keeps its taps whatever lies below.
bool AssistantMark::IsOtherMeantAt(Vec2 onScreen) const {
    return _needs->assistantTimer.State.Get() == Used &&
           (_isPassing || _needs->mCamera.MouseClickableRaycaster().TouchedAt(onScreen));
}
