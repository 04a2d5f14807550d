#include "ui/base/Window.h"

#include "analytics/events/WindowEvents.h"
#include "core/script/Answers.h"
#include "engine/scene/Scenes.h"
#include "ui/base/EmptyWindow.h"
#include "ui/base/SpammedTip.h"
#include "ui/base/UIPopupAnimator.h"

static constexpr int NoChallenge = -1;

// "GameScreen,Shop": the one in front comes last.
static const AnswerOf<Scenes> windowsAnswer("windows", [](const Scenes& scenes) {
    std::string names;
    for (const auto& scene : scenes.All())
        for (const Window* window : scene->Root().FindAllBelow<Window>()) {
            if (!window->IsOpened.Get() || dynamic_cast<const EmptyWindow*>(window)) continue;
            if (!names.empty()) names += ',';
            names += window->_windowType().name;
        }
    return names;
});

void Window::Open() {
    if (!InvokeOpening || InvokeOpening(*this)) ContinueOpen();
}

void Window::OpenByFade() {
    if (!InvokeFadedOpening || InvokeFadedOpening(*this)) ContinueOpenByFade();
}

void Window::ContinueOpen() {
    if (IsOpened.Get()) return OpeningDiscarded.Raise();
    IsOpened.Set(true);
    Owner().SetActive(true);
    if (auto* animator = Owner().Find<UIPopupAnimator>()) animator->Rest();
    OnOpened();
    BaseOpened.Raise(this);
    SubscribeEvents();
}

void Window::ContinueOpenByFade() {
    if (IsOpened.Get()) return OpeningDiscarded.Raise();
    ContinueOpen();
    FadeIn();
}

void Window::Close() {
    if (!IsOpened.Get()) return;
    OnClosing();
    Closing.Raise();
    IsOpened.Set(false);
    OnClosed();
    _openedDisposable.Clear();
    Closed.Raise(this);
    _fadingOut.Kill(); // it must not close the window again once that is open anew
    Owner().SetActive(false);
    UnSubscribeEvents();
    Closed1.Raise();
}

void Window::CloseByFade() {
    if (!IsOpened.Get() || _fadingOut.IsPlaying()) return; // a finger that drags the park asks for it in each step
    OnClosing();
    Closing.Raise();
    _fadingOut = FadeOut();
    _fadingOut.Then([this] { Close(); }).On(*this);
}

Tween Window::FadeOut() {
    auto* animator = Owner().Find<UIPopupAnimator>();
    if (!animator) return _needs->tweens.Wait(0);
    SpammedTip::PutAwayAll(In()); // what they explain goes
    return animator->PlayCloseAnimation();
}

void Window::FadeIn() {
    if (auto* animator = Owner().Find<UIPopupAnimator>()) animator->PlayOpenAnimation();
}

void Window::OnOpened() {
    _openTime = _needs->clock.Now();
    SendOpenedEvent();
}

void Window::OnClosed() { SendClosedEvent(); }

void Window::SendOpenedEvent() { _needs->windowEvents.OnWindowOpened(_windowType().name, NoChallenge); }

void Window::SendClosedEvent() {
    const std::chrono::duration<float> open = _needs->clock.Now() - _openTime;
    _needs->windowEvents.OnWindowClosed(_windowType().name, open.count(), NoChallenge);
}
