/*
 * Switches a foot button between a small locked look and its full size, and lets a tap on the
 * locked one ask for a tip.
 */
#include "park/screen/FootButton.h"

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "ui/base/SpammedTip.h"
#include "ui/elements/TipController.h"
#include "ui/screen/ScreenButton.h"

static const ContentKind<FootButton> footButtonKind;

void FootButton::Wake() {
    // Measured first, because SetOpen may shrink the same rect to _lockedSize.
    _openSize = SpawnPoint().Size();
    SetOpen(_isOpen);
    _lifetime.Add(Owner().Find<Button>()->Clicked.Subscribe([this] { SayWhatOpensIt(); }));
}

const Rect& FootButton::SpawnPoint() const { return *Owner().Find<Rect>(); }
std::string FootButton::Label() const { return _needs->texts.Get(_tipTerm); }

void FootButton::SetOpen(bool isOpen) {
    _isOpen = isOpen;
    _open->SetActive(isOpen);
    _locked->SetActive(!isOpen);
    Owner().Find<Panel>()->SetEnabled(isOpen);
    Owner().Find<ScreenButton>()->isLocked = !isOpen;
    // Before Wake _openSize is zero: the rect then keeps its size, so Wake can still measure the
    // full one.
    if (_openSize != Vec2(0)) Owner().Find<Rect>()->SetSize(isOpen ? _openSize : _lockedSize);
}

void FootButton::Open() {
    if (_isOpen) return;
    SetOpen(true);
    // The rect already has its full size here, so the scale starts where the locked look ended:
    // 128 over a width of 256 gives 0.5.
    _needs->tweens.Scale(Owner(), Vec3(1), 0.5).From(Vec3(_lockedSize.x / _openSize.x)).With(Ease::OutBack);
}

void FootButton::SayWhatOpensIt() const {
    if (_isOpen || _tipTerm.empty()) return;
    Owner().FindAbove<TipController>()->ShowTip(*this, false, TipDirection::Up);
}
