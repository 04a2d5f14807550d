#include "ui/elements/CounterTip.h"

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Rect.h"
#include "ui/base/SpammedTip.h"
#include "ui/elements/TipController.h"

static const ContentKind<CounterTip> counterTipKind;

void CounterTip::Wake() {
    if (auto* button = Owner().Find<Button>()) _lifetime.Add(button->Clicked.Subscribe([this] { Say(); }));
}

void CounterTip::Say() const {
    const auto& tips = *Owner().FindAbove<TipController>();
    tips.OnClosed(); // the last one, which may still be read
    tips.ShowTip(*this, false, TipDirection::Down);
}

const Rect& CounterTip::SpawnPoint() const { return *Owner().Find<Rect>(); }
std::string CounterTip::Label() const { return _needs->texts.Get(_term); }
