#include "platform/ads/LocalAdScreen.h"

#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"

static const ContentKind<LocalAdScreen> localAdScreenKind;

void LocalAdScreen::Enable() {
    _began = _needs->clock.UnscaledTime();
    for (const auto& button : {_closeButton, _reward})
        _lifetime.Add(button->Clicked.Subscribe([this] { _isClosed = true; }));
    Update();
}

void LocalAdScreen::Update() {
    const double left = _duration - (_needs->clock.UnscaledTime() - _began);
    _progress->_fill = static_cast<float>(1 - std::max(left, 0.) / _duration);
    if (left > 0) return _secondsLeft->SetText(std::to_string(static_cast<int>(std::ceil(left))));
    if (left <= -_lingers) _isClosed = true; // what was earned may run down already
    if (std::exchange(_isSeen, true)) return;
    _countdown->SetActive(false);
    _reward->Owner().SetActive(!_isClosed);
}
