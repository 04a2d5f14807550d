#pragma once
#include "monetisation/shop/window/IapShopWindow.h"
#include "ui/base/IAnimatorTarget.h"

class Button;
class CanvasGroup;
class HEScreenPage;
class Label;
class MCamera;
class MHybridEvent;
class MUI;
class QueuedEventsController;
class Texts;

// The ice-cream stand, over the track that makes it grow. The event doesn't end while the player looks at it.
class HEMainScreen : public IapShopWindow, public IAnimatorTarget {
public:
    using Super = IapShopWindow;
    Ref<HEScreenPage> _page;
    Ref<CanvasGroup> _mainCG;
    Ref<Label> _timerLabel;
    Ref<::GemsUI> _gemsUI; // where those of a step fly to
    Ref<Button> _infoButton, _softShopButton, _shopScreenButton;
    Ref<Object> _softShopMarker, _shopMarker;

    // A tutorial leads the player: only what it unlocks can be used.
    Reactive<bool> IsLockedForTutorial, ConversionForceUnlocked, BuyingForceUnlocked, SoftShopForceUnlocked;

    HEScreenPage& Page() const { return *_page; }
    Button& SoftShopButton() const { return *_softShopButton; }
    void OpenInfo();

    WindowType _windowType() const override { return {"IceCreamSeasonEventMainScreen"}; }
    std::optional<QueuedEventType> QueuedAs() const override { return {{"IceCreamScreen", 35}}; }
    void CloseByButton() override;
    Rect* GemsTarget() override;
    ::GemsUI* GemsUI() override { return _gemsUI.Get(); }

private:
    void SubscribeEvents() override;
    void OnOpened() override;
    void OnClosing() override;
    void OnClosed() override;
    void FadeIn() override;
    Tween FadeOut() override;

    friend Container;
    struct Needs {
        MHybridEvent& mHybridEvent;
        MCamera& mCamera;
        MUI& mUI;
        QueuedEventsController& queuedEventsController;
        Texts& texts;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(HEMainScreen, (IapShopWindow),
                      (_page, _mainCG, _timerLabel, _gemsUI, _infoButton, _softShopButton, _shopScreenButton,
                       _softShopMarker, _shopMarker))
