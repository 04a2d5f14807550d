/*
 * Runs the page of a local ad by unscaled time: it counts down, marks the page as seen, and closes
 * it on a tap or after the linger time. LocalFullScreenAds polls IsSeen and IsClosed, and calls
 * GoAway before it destroys the page.
 */
#include "platform/ads/LocalAdScreen.h"

#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/WidgetMotion.h"

static const ContentKind<LocalAdScreen> localAdScreenKind;

void LocalAdScreen::Enable() {
    _began = _needs->clock.UnscaledTime();
    for (const auto& button : {_closeButton, _reward})
        _lifetime.Add(button->Clicked.Subscribe([this] { _isTapped = _isClosed = true; }));
    Update();
}

void LocalAdScreen::Update() {
    const double left = _duration - (_needs->clock.UnscaledTime() - _began);
    _progress->_fill = static_cast<float>(1 - std::max(left, 0.) / _duration);
    // Rounded up: 4.2 seconds left are shown as 5, and 0 is never shown.
    if (left > 0) return _secondsLeft->SetText(std::to_string(static_cast<int>(std::ceil(left))));
    if (left <= -_lingerTime) _isClosed = true; // what was earned may run down already
    if (std::exchange(_isSeen, true)) return;
    _countdown->SetActive(false);
    // With a _lingerTime of 0 the page has closed in this same update, and the reward stays
    // hidden.
    _reward->Owner().SetActive(!_isClosed);
}

void LocalAdScreen::Praise(std::size_t turn) {
    // Starts over after the last: of 3 topics, turn 4 takes the second. There must be at least
    // one.
    const LocalAdTopic& topic = _topics[turn % _topics.size()];
    _picture->SetModel(topic.picture.name);
    _words->SetTerm(topic.words);
    _ground->_color = topic.ground;
}

Task<> LocalAdScreen::GoAway() {
    static constexpr double Fade = 0.25, Shield = 0.5; // seconds
    if (_isTapped) co_return;
    FadeTo(_needs->tweens, *Owner().Find<CanvasGroup>(), 0, Fade);
    co_await Seconds{Shield};
}
