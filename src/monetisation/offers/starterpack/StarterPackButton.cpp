#include "monetisation/offers/starterpack/StarterPackButton.h"

#include <cmath>

#include "core/texts/TimeTexts.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "monetisation/offers/starterpack/StarterPackController.h"
#include "ui/screen/ScreenButton.h"

static const ContentKind<StarterPackButton> starterPackButtonKind;

void StarterPackButton::Construct(StarterPackController& starterPack, const Clock& clock) {
    _lifetime.Add(starterPack.LeftTime.Subscribe([this, &clock](double left) {
        if (left > 0) {
            _timer->SetText(FormatTimeEV4Max2(static_cast<float>(left)));
            const std::chrono::duration<double> now = clock.Now().time_since_epoch();
            if (!Owner().IsActiveItself()) _button->_order = now.count() + left;
        }
        Owner().SetActive(left > 0);
    }));
    _lifetime.Add(
        _button->Owner().Find<Button>()->Clicked.Subscribe([&starterPack] { starterPack.OpenWindowFromButton(); }));
}
