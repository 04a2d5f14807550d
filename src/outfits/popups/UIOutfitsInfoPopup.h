#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "ui/base/Window.h"
#include "ui/elements/IUIAlignable.h"
#include "ui/elements/PopupOpener.h"

class Button;
class Label;
class OutfitItem;
class OutfitsConfig;
class Texts;

// What several pieces give together, beside the sign that was tapped.
class UIOutfitsInfoPopup : public Window, public IUIAlignable {
public:
    using Super = Window;
    Ref<Object> _popup;
    Ref<Rect> _extendedRect, _mainRect;
    Ref<Label> _allProfitLabel;
    std::vector<Ref<Label>> _buffsLabels;
    Ref<Button> _closeButton;
    PopupOpener _popupOpener;

    // The action places it.
    void Initialize(const std::vector<std::shared_ptr<OutfitItem>>& items, const std::function<void()>& action);

    Rect& ExtendedRect() override { return *_extendedRect; }
    Rect& MainRect() override { return *_mainRect; }
    WindowType _windowType() const override { return {"OutfitsInfoPopup"}; }

private:
    void SubscribeEvents() override;
    void FadeIn() override;
    Tween FadeOut() override { return _popupOpener.CloseAnimation(Moving()); }
    void ClosePopup();

    friend Container;
    struct Needs {
        const OutfitsConfig& outfitsConfig;
        Texts& texts;
    };
    Given<Needs> _needs;
    bool _closed = false;
};
BOOST_DESCRIBE_STRUCT(UIOutfitsInfoPopup, (),
                      (_popup, _extendedRect, _mainRect, _allProfitLabel, _buffsLabels, _closeButton, _popupOpener))
