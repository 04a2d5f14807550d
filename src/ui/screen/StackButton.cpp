/*
 * Keeps one button of a place in front and the rest behind it. Refresh compares what is there with
 * what was last arranged, and only a difference leads to Arrange, which sorts the buttons, moves
 * them between the holders and sets name, marker and cards. While the place is shared, a press on
 * the whole is passed on to the first button.
 */
#include "ui/screen/StackButton.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Label.h"
#include "ui/screen/ScreenButton.h"

static const ContentKind<StackButton> stackButtonKind;

static bool IsThere(const Object& button) { return button.IsActiveItself() && !button.IsGoing(); }
static bool HasMarker(const ScreenButton* button) { return button->_marker && button->_marker->IsActiveItself(); }

void StackButton::Wake() {
    const auto& all = *Owner().Find<Button>();
    _lifetime.Add(all.PointerDown.Subscribe([this] { PressFirst(); }));
    _lifetime.Add(all.PointerUp.Subscribe([this] { ReleaseFirst(); }));
}

template <class Act>
void StackButton::ForEachThere(const Act& act) const {
    for (const Object* holder : {&_front->Owner(), _unseenHolder.Get(), _lockedHolder.Get()}) {
        if (!holder) continue;
        for (const auto& child : holder->Children())
            if (auto* button = IsThere(*child) ? child->Find<ScreenButton>() : nullptr) act(*button);
    }
}

std::vector<ScreenButton*> StackButton::Buttons() const {
    std::vector<ScreenButton*> there;
    ForEachThere([&](ScreenButton& button) { there.push_back(&button); });
    // Locked ones stay only if there is nothing else: of two open and one locked two are left, of
    // two locked both.
    if (!std::ranges::all_of(there, &ScreenButton::isLocked)) std::erase_if(there, [](auto* b) { return b->isLocked; });
    // The highest place in front comes first, hence the minus, then the smallest _order; the name
    // settles a tie, so that equal buttons don't swap.
    std::ranges::sort(there, {}, [](const ScreenButton* button) {
        return std::tuple(-button->PlaceInFront(), button->_order, std::string_view(button->Owner().name));
    });
    return there;
}

bool StackButton::IsShared() const {
    const std::vector<ScreenButton*> buttons = Buttons();
    return buttons.size() > 1 && buttons.front()->PlaceInFront() == 0 && !buttons.front()->_actsAtOnce;
}

void StackButton::Refresh() {
    if (HasChanged()) Arrange();
}

// Overwrites the old looks as it compares. The |= doesn't stop at the first difference, so all of
// them are up to date afterwards; fewer buttons than before count as a change too.
bool StackButton::HasChanged() {
    std::size_t count = 0;
    bool isOther = std::exchange(_isNew, false) || (_renamed && _renamed->_term != _name); // its own came back
    ForEachThere([&](const ScreenButton& button) {
        const Look look{&button, button._order, button.isLocked, button.PlaceInFront(), HasMarker(&button)};
        if (count == _arranged.size()) _arranged.emplace_back();
        isOther |= std::exchange(_arranged[count++], look) != look;
    });
    isOther |= count < _arranged.size();
    _arranged.resize(count);
    return isOther;
}

void StackButton::Arrange() {
    const std::vector<ScreenButton*> buttons = Buttons();
    Owner().SetActive(!buttons.empty());
    if (buttons.empty()) return;
    const ScreenButton& first = *buttons.front();
    PutInFront(first.Owner());
    if (_lockedHolder) PutLockedBeside(first);

    const bool isShared = IsShared();
    Owner().Find<Button>()->SetEnabled(isShared);
    _front->_takesTouches = !isShared;
    if (!isShared) ReleaseFirst();
    // Asked before SetActive, as only cards that were hidden until now pop up, from 0.7 of their
    // size.
    if (isShared && !_peepingCards->IsActiveItself())
        _needs->tweens.Scale(*_peepingCards, Vec3(1), 0.3).From(Vec3(0.7f)).With(Ease::OutBack);
    _peepingCards->SetActive(isShared);
    ShowName(first, isShared);

    _marker->SetActive(isShared && !HasMarker(&first) && std::ranges::any_of(buttons, HasMarker));
}

void StackButton::PutInFront(Object& button) const {
    Object& front = _front->Owner();
    if (button.Parent() == &front && front.Children().size() == 1) return;
    while (!front.Children().empty()) front.Children().front()->SetParent(*_unseenHolder, false);
    button.SetParent(front, false);
}

void StackButton::PutLockedBeside(const ScreenButton& first) const {
    // Collected first, since SetParent changes the lists of children that ForEachThere walks
    // through.
    std::vector<const ScreenButton*> others;
    ForEachThere([&](const ScreenButton& button) {
        if (&button != &first) others.push_back(&button);
    });
    for (const ScreenButton* button : others) {
        Object& holder = button->isLocked && !first.isLocked ? *_lockedHolder : *_unseenHolder;
        if (button->Owner().Parent() != &holder) button->Owner().SetParent(holder, false);
    }
}

void StackButton::ShowName(const ScreenButton& first, bool isShared) {
    // The old label gets its name back first: if the same one is renamed again, _ownName would
    // otherwise take the common name for its own. A label that shows something else by now keeps
    // that.
    if (_renamed && _renamed->_term == _name) _renamed->SetTerm(_ownName);
    _renamed = isShared && !_name.empty() ? first._title : nullptr;
    if (!_renamed) return;
    _ownName = _renamed->_term;
    _renamed->SetTerm(_name);
}

// It gives way under the finger, but doesn't act.
void StackButton::PressFirst() {
    // Remembered, so that the release reaches the same button even if another has come to the
    // front meanwhile.
    _pressed = Buttons().front()->Owner().Find<Button>();
    if (_pressed) _pressed->Press({});
}

void StackButton::ReleaseFirst() {
    if (const Ref<Button> pressed = std::exchange(_pressed, nullptr)) pressed->Release({}, false);
}
