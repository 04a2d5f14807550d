/*
 * Lists all perks in a window, one row for each, and highlights the cheapest that can still rise.
 * Wake builds the rows once, in the order of the mediator's lists, and later updates rely on both
 * orders staying the same. Each opening fits the height, scrolls to the start and refreshes the
 * rows, and a purchase refreshes them again while the window is open.
 */
#include "economy/perks/GlobalBuffPopup.h"

#include <algorithm>
#include <limits>

#include "economy/buffs/GlobalBuffMediator.h"
#include "economy/perks/GlobalBuffElement.h"
#include "economy/perks/GlobalBuffOneMoreLevel.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollView.h"
#include "ui/base/MUI.h"

static const ContentKind<GlobalBuffPopup> globalBuffPopupKind;

void GlobalBuffPopup::Wake() {
    // The body's size is taken here as a negative difference to its parent: -200 means margins of
    // 200 units. It is read before FitBody sets a height of its own.
    _leastMargins = -_body->_size.y;
    for (const auto& buff : _needs->globalBuffMediator.Lists()) {
        auto& element = _needs->templates.Instantiate(_element, *_contentParent);
        element.Owner().SetActive(true);
        element.Init(*buff);
        _elements.push_back(&element);
    }
    _lifetime.Add(_needs->globalBuffMediator.OneMoreLevelOffered.Subscribe([this](GlobalBuffList* buff) {
        _needs->mUI.GetWindow<GlobalBuffOneMoreLevel>().SetData(*buff);
        _needs->mUI.ShowWindow<GlobalBuffOneMoreLevel>();
    }));
    _lifetime.Add(_needs->globalBuffStats.Bought.Subscribe([this] { // one more may come for an ad
        // A closed window can skip this, as OnOpened updates the rows anyway.
        if (IsOpened.Get()) UpdateElements();
    }));
}

void GlobalBuffPopup::OnOpened() {
    Window::OnOpened();
    // The height is settled before scrolling, since a normalized position depends on the sizes of
    // the view and its content.
    FitBody();
    ScrollToStart();
    UpdateElements();
}

// The cheapest next level stands out.
void GlobalBuffPopup::UpdateElements() const {
    const auto& perks = _needs->globalBuffMediator.Lists();
    const auto price = [](const auto& perk) {
        // A perk at its top level gets the highest price, so it loses to each one that can still
        // be bought.
        return perk->IsMax() ? std::numeric_limits<int>::max() : perk->NextCost();
    };
    const auto cheapest = std::ranges::min_element(perks, {}, price) - perks.begin();
    for (std::size_t i = 0; i < _elements.size(); ++i) {
        _elements[i]->UpdateView();
        // With all perks at their top level min_element still returns the first, hence the second
        // condition: then no row stands out. Of equal prices the first wins.
        _elements[i]->SetHero(static_cast<std::ptrdiff_t>(i) == cheapest && !perks[i]->IsMax());
    }
}

// Where there is room it ends below the last perk.
void GlobalBuffPopup::FitBody() {
    // The rows' heights count only after the layout is rebuilt.
    _contentParent->Find<LayoutGroup>()->Rebuild();
    const float missing = _contentParent->Find<Rect>()->Size().y - _scrollRect->Owner().Find<Rect>()->Size().y;
    const float most = _body->Owner().Parent()->Find<Rect>()->Size().y - _leastMargins;
    // Missing is negative when the list is shorter than its view, and the body then shrinks. With
    // a list of 900, a view of 700 and a body of 1000 it would grow to 1200, but a parent of 1300
    // with margins of 200 stops it at 1100.
    _body->SetHeight(std::min(_body->Size().y + missing, most));
}

void GlobalBuffPopup::OnClosed() {
    Window::OnClosed();
    for (GlobalBuffElement* element : _elements) element->OnClosed();
    // A tutorial may have switched these off, and the next opening must not inherit that.
    SwitchScrollingTo(true);
    SwitchClosingTo(true);
}

void GlobalBuffPopup::SwitchClosingTo(bool on) const { _closeButton->SetInteractable(on); }

// A lesson means the first perk, and a quick finger may have swiped it away already.
void GlobalBuffPopup::SwitchScrollingTo(bool on) const {
    _scrollRect->SetEnabled(on);
    if (!on) ScrollToStart();
}

void GlobalBuffPopup::ScrollToStart() const {
    // A swipe that is still gliding would carry the list away from the start again.
    _scrollRect->Stop();
    _scrollRect->SetNormalizedPosition(1);
}
