#pragma once
#include <vector>

#include "monetisation/shop/window/IapShopWindow.h"
#include "ui/base/IAnimatorTarget.h"
#include "ui/base/IMovablePointOwner.h"

class AdAttemptButton;
class Button;
class CanvasGroup;
class IShopElement;
class LayoutGroup;
class MoneyUI;
class MRemoteConfig;
class MUI;
class PrefsManager;
class ScrollView;
class ShopItem;
class SparkleBurst;

// All that can be bought or earned beside the park. Features bring their sections and cards (ShopItem), which keep
// their own rules; the window opens and closes them with itself.
class ShopWindow : public IapShopWindow, public IAnimatorTarget, public IMovablePointOwner {
public:
    using Super = IapShopWindow;
    Ref<Rect> _body; // with the list
    Ref<::GemsUI> _gemsUI;
    Ref<::TicketsUI> _ticketsUI;
    Ref<MoneyUI> _moneyUI;
    Ref<Button> _closeButton;
    Ref<ScrollView> _scrollRect;
    Ref<LayoutGroup> _contentRect; // the sections
    Ref<CanvasGroup> _touch;       // of them all
    Ref<Rect> _movablePoint;
    Ref<Object> _arrowRoom; // in the list, for the arrow of a lesson
    Ref<SparkleBurst> _confetti;

    Reactive<bool> ChestsEnabled; // boxes are sold; offers that hold some wait for it

    void Construct(const PrefsManager& prefs);
    static constexpr auto Inject = &ShopWindow::Construct;

    void SetChestsState(bool state, bool writePref);     // for good, when it is written
    void LockClosing() const { SwitchClosingTo(false); } // a tutorial points at something in it
    void UnlockClosing() const { SwitchClosingTo(true); }
    void FocusOn(std::string_view section) const; // scrolls there: "Tickets"
    void LeadTo(std::string_view section);        // the same, but from the top where that shows it, too
    bool HasActiveOffer() const;                  // something can be had without money
    bool HasFreeOffer() const;                    // and without an ad, too

    AdAttemptButton& ShopTutorialButton() const; // gems for an ad: the first
    Button& CloseButton() const { return *_closeButton; }

    Rect* InvestCoinTarget() override { return MoneyTarget(); }
    Rect* MoneyTarget() override;
    Rect* GemsTarget() override;
    Rect* TicketsTarget() override;
    ::GemsUI* GemsUI() override { return _gemsUI.Get(); }
    ::TicketsUI* TicketsUI() override { return _ticketsUI.Get(); }
    Rect& MovablePoint() override { return *_movablePoint; }

    WindowType _windowType() const override { return {"Shop"}; }
    std::optional<QueuedEventType> QueuedAs() const override { return {{"ShopScreen", 40}}; }
    void Wake() override;
    void Update() override;
    void LateUpdate() override;

private:
    void OnOpened() override;
    void OnClosing() override;
    void OnClosed() override;
    void FadeIn() override;
    const std::vector<IShopElement*>& Elements() const;
    void ShowItems() const; // sections with cards, and boxes once they are sold
    void SwitchClosingTo(bool on) const;
    void FitBody();
    void MoveEdges(float lowerUp, float upperDown);

    friend Container;
    struct Needs {
        PrefsManager& prefsManager;
        const MRemoteConfig& mRemoteConfig;
        MUI& mUI;
    };
    Given<Needs> _needs;
    bool IsOffered(const ShopItem& item) const;
    mutable std::vector<IShopElement*> _elements; // found when somebody first asks
    bool _hidesScreen = false;                    // the main one, which was open before
    float _lowerUp = 0, _upperDown = 0;           // units that its edges have moved
    Ref<Rect> _ledTo;                             // what a lesson points at
    float _ledToPlace = 0;                        // in the list
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(ShopWindow, (IapShopWindow),
                      (_body, _gemsUI, _ticketsUI, _moneyUI, _closeButton, _scrollRect, _contentRect, _touch,
                       _movablePoint, _arrowRoom, _confetti))
