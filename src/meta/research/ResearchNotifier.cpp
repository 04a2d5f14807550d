/*
 * Shows the number of books while they pay for an idea and there is one to find, and sways the
 * owner and its icon together.
 */
#include "meta/research/ResearchNotifier.h"

#include <cmath>
#include <numbers>

#include "core/stats/GameStats.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "meta/cards/MetaConfig.h"
#include "meta/cards/MetaInventory.h"

static const ContentKind<ResearchNotifier> researchNotifierKind;

void ResearchNotifier::Construct() {
    const auto update = [this](auto) {
        const int books = _needs->gameStats.BusinessBooks.Get();
        Owner().SetActive(books >= _needs->metaConfig._researchPriceBooks &&
                          _needs->metaInventory.HasMoreToFind().Get());
        _booksAmount->SetText("x" + std::to_string(books));
    };
    // Both subscriptions belong to _lifetime, not to the enabled state, because update switches
    // the owner off and must still be heard to switch it on again.
    _lifetime.Add(_needs->gameStats.BusinessBooks.SubscribeChanges(update));
    _lifetime.Add(_needs->metaInventory.HasMoreToFind().Subscribe(update));
}

void ResearchNotifier::Update() {
    _time += Clock::UnscaledDeltaTime();
    // A fast sine is multiplied by a slow one moved into 0 to 1, so the swing stays within -1 and
    // 1. At time 0 the slow part is (-1 + 1) / 2 = 0; half a slow period later it is (1 + 1) / 2 =
    // 1, the full sway.
    const float swing =
        std::sin(_time * _speed) * (std::sin(_time * _angleChangeSpeed - std::numbers::pi_v<float> / 2) + 1) / 2;
    Owner().SetLocalRotation(Turned({0, 0, swing * _maxAngle}));
    _bookIcon->SetAnchoredPosition({swing * _maxShift, 0});
}
