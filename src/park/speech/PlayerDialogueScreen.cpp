#include "park/speech/PlayerDialogueScreen.h"

#include <algorithm>
#include <cmath>

#include "core/texts/RichText.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/WidgetMotion.h"
#include "ui/base/MUI.h"
#include "view/camera/MCamera.h"

static const ContentKind<PlayerDialogueScreen> playerDialogueScreenKind;

void PlayerDialogueScreen::Initialize(Speech speech) {
    _speech = std::move(speech);
    Stand(Vec2(0), Vec2(0));
    _characterRoot->Owner().SetLocalScale(Vec3(0));
    _bubbleRect->Owner().SetLocalScale(Vec3(0));
    _regularFader->_alpha = _specialFader->_alpha = 0;
    _tapToContinueLabel->_tint.a = 0; // until somebody has spoken
    _regularFader->Owner().SetActive(!_speech.shows && _speech.darkens);
    _specialFader->Owner().SetActive(static_cast<bool>(_speech.shows));
    if (_speech.shows) LightUp();
}

// Each on its side, and so far from its usual place.
void PlayerDialogueScreen::Stand(Vec2 figureAway, Vec2 wordsAway) const {
    const float side = _speech.standsLeft ? -1.f : 1.f;
    _characterRoot->SetAnchoredPosition(Vec2(side * _figureFromMiddle, 0) + figureAway);
    for (Rect* beside : {_bubbleRect.Get(), _tapToContinueLabel->Owner().Find<Rect>()})
        beside->SetAnchoredPosition({-side * std::abs(beside->AnchoredPosition().x), beside->AnchoredPosition().y});
    _mainRoot->Find<Rect>()->SetAnchoredPosition(wordsAway);
}

void PlayerDialogueScreen::LightUp() const {
    Container& scene = In().container;
    const auto& ui = scene.Get<MUI>();
    const Rect* widget = _speech.shows->Find<Rect>();
    const Vec2 place = widget ? ui.GetUIPositionCentred(Vec3(widget->MiddleOnScreen(), 0))
                              : ui.GetUIPositionCentred(scene.Get<MCamera>().WorldCamera(), _speech.shows->Position());
    static constexpr float Least = 720, Round = 80; // units
    Rect& light = *_specialFader->Owner().Find<Rect>();
    light.SetHeight(std::max(Least, widget ? widget->Size().y + Round : 0));
    light.SetAnchoredPosition({0, place.y});
}

// The camera may still be on its way there, or the window opening.
void PlayerDialogueScreen::LateUpdate() {
    if (!_speech.shows) return;
    LightUp();
    const Rect* widget = _speech.shows->Find<Rect>();
    if (widget && _currentDialogueIndex < 0) MakeWayFor(*widget);
}

// Where he or his words would cover the end of what they are about, he stands beside it. In a narrow window both sink
// instead, or stand on top of it if that is too low.
void PlayerDialogueScreen::MakeWayFor(const Rect& widget) const {
    static constexpr float Gap = 24, Lowest = 170; // units
    static constexpr Vec2 Figure{440, 730};
    Stand(Vec2(0), Vec2(0));
    const auto& ui = In().container.Get<MUI>();
    const auto lowerLeft = [&ui](const Rect& rect) { return ui.GetUIPositionCentred(Vec3(rect.Corners()[0], 0)); };
    const auto upperRight = [&ui](const Rect& rect) { return ui.GetUIPositionCentred(Vec3(rect.Corners()[2], 0)); };
    const Rect& screen = *Owner().Find<Rect>();
    const Vec2 bubble = _bubbleRect->Size(), bubbleAt = _bubbleRect->AnchoredPosition(), end = upperRight(widget);
    const float wordsFoot = lowerLeft(*_mainRoot->Find<Rect>()).y, figureFoot = lowerLeft(screen).y;
    const float free = lowerLeft(widget).y - Gap;
    const float wordsSink = wordsFoot + bubbleAt.y + bubble.y - free, figureSinks = figureFoot + Figure.y - free;
    if (std::max(wordsSink, figureSinks) <= 0) return;
    if (const float beside = end.x + Gap + bubble.x; beside + Figure.x <= upperRight(screen).x)
        return Stand({beside + Figure.x / 2 - _characterRoot->AnchoredPosition().x, 0},
                     {beside - bubble.x / 2 - bubbleAt.x, 0});
    if (wordsSink > Lowest) return Stand({0, end.y - figureFoot}, {0, end.y - wordsFoot});
    Stand({0, -std::max(figureSinks, 0.f)}, {0, -std::max(wordsSink, 0.f)});
}

CanvasGroup& PlayerDialogueScreen::Fader() const { return *(_speech.shows ? _specialFader : _regularFader); }

void PlayerDialogueScreen::OnOpened() {
    Window::OnOpened();
    _mainRoot->SetActive(false);
    _openedDisposable.Add(_clickedBack->Clicked.Subscribe([this] { OnClicked(); }));
    _tapLocked = true;
    _dialogueLabel->SetText("");
    _currentDialogueIndex = -1;
}

void PlayerDialogueScreen::FadeIn() {
    Window::FadeIn();
    Moving().Scale(_characterRoot->Owner(), Vec3(1), 0.65).With(Ease::InOutSine);
    Moving()
        .InOrder()
        .Pause(static_cast<double>(_speech.appearDelay))
        .Call([this] {
            _mainRoot->SetActive(true);
            FadeTo(Moving(), Fader(), 1, 0.2).With(Ease::Linear);
        })
        .Pause(0.2)
        .Append(Moving().Scale(_bubbleRect->Owner(), Vec3(1), 0.2).With(Ease::OutBack)) // the words begin at once
        .Call([this] {
            _tapLocked = false;
            PrintNextDialogue();
        })
        .While(WhileActive());
}

void PlayerDialogueScreen::OnClicked() {
    if (_tapLocked) return ClickedWhenLocked.Raise();
    if (_printingTween.IsPlaying()) return _printingTween.Complete();
    if (_currentDialogueIndex + 1 < static_cast<int>(_speech.texts.size())) {
        PrintNextDialogue();
        return DialogueSwitched.Raise();
    }
    _tapLocked = true;
    _openedDisposable.Clear();
    CloseByFade();
}

void PlayerDialogueScreen::PrintNextDialogue() {
    if (_currentDialogueIndex + 1 >= static_cast<int>(_speech.texts.size())) return;
    const std::string text = _speech.texts[static_cast<std::size_t>(++_currentDialogueIndex)];
    const auto letters = static_cast<float>(GetPureLabel(text).Length());
    _dialogueLabel->SetText(text); // as a whole: no word jumps to the next line while it is typed
    _dialogueLabel->ShowPart(0);
    Moving().Kill(*_tapToContinueLabel);
    _tapToContinueLabel->_tint.a = 0;
    _printingTween = Moving()
                         .Value(0, 1, static_cast<double>(letters / _charPrintSpeed),
                                [this](float part) { _dialogueLabel->ShowPart(part); })
                         .With(Ease::Linear)
                         .While(WhileActive())
                         .Then([this] {
                             FadeTo(Moving(), *_tapToContinueLabel, 1, 0.2);
                             PrintedText.Raise(_currentDialogueIndex);
                         });
}

Tween PlayerDialogueScreen::FadeOut() {
    const auto shrink = [this](Object& object, double seconds, Ease ease) {
        return Moving().Scale(object, Vec3(0.2f), seconds).With(std::move(ease)).Then([&object] {
            object.SetLocalScale(Vec3(0));
        });
    };
    Moving().Kill(*_tapToContinueLabel);
    return Moving()
        .InOrder()
        .Append(shrink(_characterRoot->Owner(), 0.2, Ease::InQuad))
        .Join(FadeTo(Moving(), *_tapToContinueLabel, 0, 0.1).With(Ease::Linear)) // alone in the dark it says nothing
        .Pause(0.05)
        .Append(shrink(_bubbleRect->Owner(), 0.15, Ease::InOutSine))
        .Pause(0.05)
        .Append(FadeTo(Moving(), Fader(), 0, 0.1).With(Ease::Linear))
        .While(WhileActive());
}
