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
    const float side = _speech.standsLeft ? -1.f : 1.f;
    _characterRoot->SetAnchoredPosition({side * std::abs(_characterRoot->AnchoredPosition().x), 0});
    for (Rect* beside : {_bubbleRect.Get(), _tapToContinueLabel->Owner().Find<Rect>()})
        beside->SetAnchoredPosition({-side * std::abs(beside->AnchoredPosition().x), beside->AnchoredPosition().y});
    _characterRoot->Owner().SetLocalScale(Vec3(0));
    _bubbleRect->Owner().SetLocalScale(Vec3(0));
    _regularFader->_alpha = _specialFader->_alpha = 0;
    _tapToContinueLabel->_tint.a = 0; // until somebody has spoken
    _regularFader->Owner().SetActive(!_speech.shows && _speech.darkens);
    _specialFader->Owner().SetActive(static_cast<bool>(_speech.shows));
    _mainRoot->Find<Rect>()->SetAnchoredPosition(Vec2(0));
    if (!_speech.shows) return;
    LightUp();
    if (const Rect* widget = _speech.shows->Find<Rect>()) MakeWayFor(*widget);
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
    if (_speech.shows) LightUp();
}

// The words lie lower where they would cover the end of what they are about. Where that is too low, he stands on top.
void PlayerDialogueScreen::MakeWayFor(const Rect& widget) const {
    static constexpr float Gap = 24, Lowest = 150; // units
    const auto& ui = In().container.Get<MUI>();
    const auto height = [&ui](Vec2 corner) { return ui.GetUIPositionCentred(Vec3(corner, 0)).y; };
    const auto bottom = [&height](const Rect& rect) { return height(rect.Corners()[0]); };
    Rect& words = *_mainRoot->Find<Rect>();
    const float wordsEnd = bottom(words) + _bubbleRect->AnchoredPosition().y + _bubbleRect->Size().y;
    const float covered = wordsEnd + Gap - bottom(widget);
    if (covered <= 0) return;
    if (covered <= Lowest) return words.SetAnchoredPosition({0, -covered});
    const float top = height(widget.Corners()[1]), screenEdge = bottom(*Owner().Find<Rect>());
    words.SetAnchoredPosition({0, top - bottom(words)});
    _characterRoot->SetAnchoredPosition({_characterRoot->AnchoredPosition().x, top - screenEdge});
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
