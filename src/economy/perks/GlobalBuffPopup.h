/*
 * Declares the perks window, which owns the list of rows and lends its parts to others. The rows
 * and the tutorial-facing switches are reached through accessors, while opening, fitting and
 * refreshing stay private. Wake fills the private state that the later openings depend on.
 */
#pragma once
#include <vector>

#include "engine/content/Templates.h"
#include "ui/base/IMovablePointOwner.h"
#include "ui/base/Window.h"

class Button;
class GlobalBuffElement;
class GlobalBuffMediator;
class MUI;
class Rect;
class ScrollView;
struct GlobalBuffStats;

// "Perks": what gems make better for good.
class GlobalBuffPopup : public Window, public IMovablePointOwner {
public:
    using Super = Window;
    // Parent of the rows. It needs a LayoutGroup and a Rect, which FitBody looks up on it without
    // a check.
    Ref<Object> _contentParent;
    // Instantiated once for each perk in Wake.
    TemplateOf<GlobalBuffElement> _element;
    Ref<Button> _closeButton;
    Ref<Rect> _movablePoint;
    Ref<ScrollView> _scrollRect;
    // Its height is changed at each opening, up to what its parent allows.
    Ref<Rect> _body;
    Ref<Rect> _gemPicture; // on the counter

    // Empty until Wake has run. Index i belongs to perk i of the mediator's lists.
    const std::vector<GlobalBuffElement*>& Elements() const { return _elements; } // as the perks are listed
    Button& CloseButton() const { return *_closeButton; }
    // The cheer of a paid level starts its gems at the middle of this picture.
    const Rect& GemPicture() const { return *_gemPicture; }
    Rect& MovablePoint() override { return *_movablePoint; }
    void SwitchClosingTo(bool on) const; // off: a tutorial points at something in it
    // Switching off also scrolls back to the start, switching on leaves the position alone.
    void SwitchScrollingTo(bool on) const;

    WindowType _windowType() const override { return {"GlobalBuffsWindow"}; }
    std::optional<QueuedEventType> QueuedAs() const override { return {{"VaultScreen", 35}}; }
    void Wake() override;

private:
    void OnOpened() override;
    void UpdateElements() const;
    void FitBody();
    void ScrollToStart() const;
    void OnClosed() override;

    friend Container;
    struct Needs {
        GlobalBuffMediator& globalBuffMediator;
        const GlobalBuffStats& globalBuffStats;
        Templates& templates;
        MUI& mUI;
    };
    Given<Needs> _needs;
    // Pointers to the instantiated rows, kept in step with the mediator's lists.
    std::vector<GlobalBuffElement*> _elements;
    float _leastMargins = 0; // units above and below the window
    // Filled once in Wake and not cleared on closing, so the window also hears of offers while it
    // is closed.
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(GlobalBuffPopup, (),
                      (_contentParent, _element, _closeButton, _movablePoint, _scrollRect, _body, _gemPicture))
