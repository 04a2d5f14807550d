#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/content/Templates.h"
#include "engine/motion/Tween.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"

class Button;
class Image;
class Label;
class MUI;
class Rect;
class ScreenButton;
class Texts;

// Stands for a button of the main screen in the tray, under the same name and with the same sound.
class TrayItem : public Component {
public:
    Ref<Image> _picture;
    Ref<Label> _name, _status;
    Ref<Object> _marker;

    void Show(ScreenButton& button);
    void LateUpdate() override; // follows what changes
    const ScreenButton& Shown() const { return *_button; }

private:
    friend Container;
    struct Needs {
        Texts& texts;
    };
    Given<Needs> _needs;
    Ref<ScreenButton> _button;
};
BOOST_DESCRIBE_STRUCT(TrayItem, (), (_picture, _name, _status, _marker))

// Lays out what shares a place of the main screen, right above or below it.
class StackTray : public Component {
public:
    Ref<Button> _veil; // a tap beside the tray closes it
    Ref<Rect> _items;
    TemplateOf<TrayItem> _item;

    void Wake() override;
    void Show(std::vector<ScreenButton*> buttons, const Rect& place);
    void Update() override;
    void LateUpdate() override;
    void Hide();

private:
    void PutBesidePlace();
    void Choose(const TrayItem& item);

    friend Container;
    struct Needs {
        MUI& mUI;
        Templates& templates;
    };
    Given<Needs> _needs;
    Ref<const Rect> _place;
    Vec2 _roomSize{0}; // when it was last put there
    Tween _leaving;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(StackTray, (), (_veil, _items, _item))
