#include "monetisation/shop/window/ShopWindow.h"

#include <algorithm>

#include "config/remote/MRemoteConfig.h"
#include "economy/gems/GemsUI.h"
#include "economy/money/MoneyUI.h"
#include "economy/tickets/TicketsUI.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollView.h"
#include "monetisation/purchases/ShopIAPButton.h"
#include "monetisation/shop/AdAttemptButton.h"
#include "monetisation/shop/ShopItem.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "ui/base/MUI.h"
#include "ui/elements/SparkleBurst.h"

static const ContentKind<ShopWindow> shopWindowKind;

Rect* ShopWindow::MoneyTarget() { return &_moneyUI->MoneyParentRect(); }
Rect* ShopWindow::GemsTarget() { return &_gemsUI->MoneyParentRect(); }
Rect* ShopWindow::TicketsTarget() { return _ticketsUI->Icon().Owner().Find<Rect>(); }

void ShopWindow::Construct(const PrefsManager& prefs) {
    ChestsEnabled.Set(prefs.HasKey(PrefKeys::ChestsActivated));
    _lifetime.Add(ChestsEnabled.Subscribe([this](bool) { ShowItems(); }));
}

static double OrderOf(const Object& object) {
    const auto* item = object.Find<ShopItem>();
    return item ? item->_order : 0;
}

static void SortByOrder(const Object& parent) {
    std::vector<Object*> children;
    for (const auto& child : parent.Children()) children.push_back(child.get());
    std::ranges::sort(children, {},
                      [](const Object* child) { return std::pair(OrderOf(*child), child->PlaceAmongSiblings()); });
    for (std::size_t i = 0; i < children.size(); ++i) children[i]->SetPlaceAmongSiblings(i);
}

void ShopWindow::Wake() {
    SortByOrder(_contentRect->Owner());
    for (const ShopItem* section : _contentRect->Owner().FindAllBelow<ShopItem>())
        if (section->_cards) SortByOrder(*section->_cards);
    for (ShopIAPButton* offer : Owner().FindAllBelow<ShopIAPButton>())
        _lifetime.Add(offer->Purchased.Subscribe([this, offer] {
            _confetti->Owner().SetPosition(offer->Owner().Position());
            _confetti->Play();
        }));
}

const std::vector<IShopElement*>& ShopWindow::Elements() const {
    if (_elements.empty()) _elements = Owner().FindAllBelow<IShopElement>();
    return _elements;
}

void ShopWindow::SetChestsState(bool state, bool writePref) {
    if (state && writePref && !_needs->prefsManager.HasKey(PrefKeys::ChestsActivated))
        _needs->prefsManager.SetInt(PrefKeys::ChestsActivated, 1);
    ChestsEnabled.Set(state);
}

bool ShopWindow::IsOffered(const ShopItem& item) const {
    if (item._withChests && !ChestsEnabled.Get()) return false;
    if (!item._remoteSwitch.empty()) {
        const bool mustBeOff = item._remoteSwitch.starts_with('!');
        const auto name = std::string_view(item._remoteSwitch).substr(mustBeOff ? 1 : 0);
        if (_needs->mRemoteConfig.GetBooleanValue(RemoteKey<bool>::Named(name)) == mustBeOff) return false;
    }
    return !item._cards || std::ranges::any_of(item._cards->Children(), &Object::IsActiveItself);
}

void ShopWindow::ShowItems() const {
    for (const ShopItem* item : _contentRect->Owner().FindAllBelow<ShopItem>())
        if (item->_withChests || item->_cards || !item->_remoteSwitch.empty())
            item->Owner().SetActive(IsOffered(*item)); // else its feature says
}

void ShopWindow::OnOpened() {
    IapShopWindow::OnOpened();
    const Window* screen = _needs->mUI.MainScreen();
    _hidesScreen = screen && screen->IsOpened.Get();
    if (_hidesScreen) _needs->mUI.CloseMainScreen();
    for (IShopElement* element : Elements()) element->OnShopOpened();
    ShowItems();
    _arrowRoom->SetActive(false);
    _contentRect->Rebuild();
    FitBody();
    _scrollRect->Stop();
    _scrollRect->SetNormalizedPosition(1);
    _touch->_takesTouches = true;
}

// A short list has no empty room below it. The first view of a longer one ends amid pictures, not on names and prices.
void ShopWindow::FitBody() {
    static constexpr float Pictures = 320; // units from a shelf's upper edge to the lower one of its pictures
    MoveEdges(0, 0);
    const float end = _visiblePart->Size().y, spare = end - _contentRect->Owner().Find<Rect>()->Size().y;
    if (spare > 0) return MoveEdges(spare / 2, spare / 2);
    float shortened = 0;
    for (const auto& section : _contentRect->Owner().Children()) {
        const auto* shelf = section->Find<ShopItem>();
        if (!shelf || !shelf->_cards || !section->IsActive()) continue;
        const Rect& rect = *section->Find<Rect>();
        const float top = -section->LocalPosition().y - (1 - rect.Pivot().y) * rect.Size().y;
        if (end > top + Pictures && end < top + rect.Size().y) shortened = end - top - Pictures;
    }
    MoveEdges(shortened, 0);
}

void ShopWindow::MoveEdges(float lowerUp, float upperDown) {
    const float lower = lowerUp - std::exchange(_lowerUp, lowerUp),
                upper = upperDown - std::exchange(_upperDown, upperDown);
    _body->SetHeight(_body->Size().y - lower - upper);
    _body->SetAnchoredPosition(_body->AnchoredPosition() +
                               Vec2(0, lower * (1 - _body->Pivot().y) - upper * _body->Pivot().y));
}

void ShopWindow::Update() {
    IapShopWindow::Update();
    ShowItems();
}

// What a lesson points at stays there while an event begins, whose shelf comes above it.
void ShopWindow::LateUpdate() {
    if (_scrollRect->IsEnabled() || !_ledTo) return;
    const float now = _ledTo->Owner().LocalPosition().y;
    _scrollRect->MoveBy(std::exchange(_ledToPlace, now) - now);
}

void ShopWindow::SwitchClosingTo(bool on) const {
    _closeButton->SetInteractable(on);
    _scrollRect->SetEnabled(on);
}

void ShopWindow::OnClosing() {
    if (!std::exchange(_hidesScreen, false)) return;
    _needs->mUI.ShowMainScreen();
    BaseUI::SetAsFirstSibling(*_needs->mUI.MainScreen()); // behind this one, while that fades
}

void ShopWindow::OnClosed() {
    IapShopWindow::OnClosed();
    for (IShopElement* element : Elements()) element->OnShopClosed();
}

void ShopWindow::FadeIn() {
    IapShopWindow::FadeIn();
    static constexpr double Up = 0.16, Down = 0.16, Rest = 0.112; // seconds
    static constexpr double Settling = 0.6;                       // a finger that was busy elsewhere must not buy
    _touch->_takesTouches = false;
    Moving().Wait(Settling).Then([this] { _touch->_takesTouches = true; }).While(WhileActive());
    int index = 0;
    for (const ShopItem* item : _contentRect->Owner().FindAllBelow<ShopItem>()) {
        if (!item->_popsIn || !item->Owner().IsActive()) continue;
        Object& card = item->Owner();
        Moving().Kill(card);
        card.SetLocalScale(Vec3(0.5f));
        Moving()
            .InOrder()
            .Pause((Up + Down + Rest) * 0.08 * index++)
            .Append(Moving().Scale(card, Vec3(1.1f), Up).With(Ease::OutSine))
            .Append(Moving().Scale(card, Vec3(0.95f), Down).With(Ease::InOutSine))
            .Append(Moving().Scale(card, Vec3(1), Rest).With(Ease::InOutSine))
            .On(card);
    }
}

void ShopWindow::FocusOn(std::string_view section) const {
    const Object& content = _contentRect->Owner();
    const auto wanted = std::ranges::find_if(content.Children(), [&](const auto& s) { return s->name == section; });
    if (wanted == content.Children().end() || !(*wanted)->IsActive()) return;
    _contentRect->Rebuild();
    _scrollRect->MoveTo(*(*wanted)->Find<Rect>());
}

void ShopWindow::LeadTo(std::string_view section) {
    _arrowRoom->SetActive(true);
    _contentRect->Rebuild();
    FitBody();
    _scrollRect->SetNormalizedPosition(1);
    _ledTo = *_contentRect->Owner().FindPath(section)->Find<Rect>();
    _ledToPlace = _ledTo->Owner().LocalPosition().y;
    const auto isSeen = [this](Vec2 corner) { return _scrollRect->Owner().Find<Rect>()->Contains(corner); };
    if (!std::ranges::all_of(_ledTo->Corners(), isSeen)) FocusOn(section);
}

bool ShopWindow::HasFreeOffer() const {
    return std::ranges::any_of(Elements(), [](const IShopElement* element) { return element->HasFreeOffer(); });
}
bool ShopWindow::HasActiveOffer() const {
    return std::ranges::any_of(Elements(), [](const IShopElement* element) { return element->HasActiveOffer(); });
}

AdAttemptButton& ShopWindow::ShopTutorialButton() const { return *Owner().FindBelow<AdAttemptButton>(); }
