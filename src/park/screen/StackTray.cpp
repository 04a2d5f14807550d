#include "park/screen/StackTray.h"

#include <algorithm>
#include <string_view>
#include <tuple>

#include "core/audio/ClickSound.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/MustBeMeant.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/SwitchToRectTransform.h"
#include "park/buildings/UIBuildingWindow.h"
#include "ui/base/MUI.h"
#include "ui/base/UIPopupAnimator.h"
#include "ui/screen/ScreenButton.h"

static const ContentKind<TrayItem> trayItemKind;
static const ContentKind<StackTray> stackTrayKind;

void TrayItem::Show(ScreenButton& button) {
    _button = button;
    Owner().name = button.Owner().name;
    _name->SetTerm(button._name);
    if (const auto* sound = button.Owner().Find<ClickSound>()) Owner().Find<ClickSound>()->_type = sound->_type;
}

void TrayItem::LateUpdate() {
    if (!_button || !_button->Owner().IsActiveItself()) return Owner().SetActive(false); // it just ended
    _picture->_icon = _button->_picture->_icon;
    _picture->_model = _button->_picture->_model;
    std::string now = _button->_status->Text();
    if (now == _name->Text()) now.clear(); // its name is all that it ever says
    _status->SetText(_button->statusTerm && !now.empty() ? _needs->texts.Get(_button->statusTerm, now) : now);
    _marker->SetActive(_button->_marker->IsActiveItself());
}

void StackTray::Wake() {
    _lifetime.Add(_veil->Clicked.Subscribe([this] { Hide(); }));
}

void StackTray::Show(std::vector<ScreenButton*> buttons, const Rect& place) {
    std::ranges::sort(buttons, {}, [](const ScreenButton* button) {
        return std::tuple(button->_trayOrder, std::string_view(button->Owner().name));
    });
    Object& items = _items->Owner();
    items.Find<Grid>()->_columns = buttons.size() == 4 ? 2 : 3; // never one alone below the others
    for (const auto& old : items.Children()) old->Destroy();
    for (ScreenButton* button : buttons) {
        auto& item = _needs->templates.Instantiate(_item, items);
        item.Show(*button);
        MustBeMeant::Of(item).now = [&item] { return MustBeMeant::Holds(item.Shown()); };
        item.Owner().Find<Button>()->Clicked.Subscribe([this, &item] { Choose(item); }).ForGood();
        item.Owner().SetActive(true);
    }
    _needs->mUI.PooledUI().CloseWindows<UIBuildingWindow>(); // which would lie over it
    _leaving.Kill();
    Owner().SetActive(true);
    items.Find<Grid>()->Rebuild();
    Owner().Find<UIPopupAnimator>()->PlayOpenAnimation(); // puts it where it was the last time
    _place = place;
    PutBesidePlace();
}

void StackTray::PutBesidePlace() {
    static constexpr float Gap = 24, Margin = 36; // units, from the place and from the edges
    const Object& room = *_items->Owner().Parent();
    _roomSize = room.Find<Rect>()->Size();
    const Vec2 middle = SwitchToRectTransform(_place->MiddleOnScreen(), room);
    const Vec2 most = glm::max((_roomSize - _items->Size()) * 0.5f - Margin, Vec2(0));
    const float off = (_place->Size().y + _items->Size().y) / 2 + Gap;
    const float highest = most.y + Margin - UIBuildingWindow::TopRows; // money, gems and stars stay in sight
    const float y = middle.y + off <= highest ? middle.y + off : middle.y - off;
    _items->SetAnchoredPosition(glm::clamp(Vec2(middle.x, y), -most, most));
}

// Who is left alone has the button to himself again. A window that opens by itself has the screen to itself, too.
void StackTray::Update() {
    const auto isThere = [](const auto& item) { return item->IsActiveItself(); };
    if (std::ranges::count_if(_items->Owner().Children(), isThere) < 2 || UIBuildingWindow::IsParkCovered(_needs->mUI))
        Hide();
}

void StackTray::LateUpdate() {
    const Vec2 room = _items->Owner().Parent()->Find<Rect>()->Size();
    if (room != _roomSize && _place) PutBesidePlace(); // a window was pulled larger, a phone turned
}

void StackTray::Hide() {
    if (!Owner().IsActive() || _leaving.IsPlaying()) return;
    for (TrayItem* item : _items->Owner().FindAllBelow<TrayItem>()) item->SetEnabled(false); // none moves up any more
    _leaving = Owner().Find<UIPopupAnimator>()->PlayCloseAnimation();
    _leaving.Then([this] { Owner().SetActive(false); }).On(*this);
}

void StackTray::Choose(const TrayItem& item) {
    if (_leaving.IsPlaying()) return; // a finger that taps twice
    Hide();
    item.Shown().Click();
}
