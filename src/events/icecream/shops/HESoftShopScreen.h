#pragma once
#include <vector>

#include "engine/content/Templates.h"
#include "ui/base/IAnimatorTarget.h"
#include "ui/base/Window.h"

class HESoftShopPlacement;
class HybridEventBalanceLabel;
class Label;
class MHybridEvent;
class ScrollView;
class Texts;

// Treats for ice cream.
class HESoftShopScreen : public Window, public IAnimatorTarget {
public:
    using Super = Window;
    Ref<Object> _placementsParent;
    TemplateOf<HESoftShopPlacement> _placementPrefab;
    Ref<Label> _timerLabel;
    Ref<::HybridEventBalanceLabel> _balanceLabel;
    Ref<::GemsUI> _gemsUI;
    Ref<ScrollView> _scrollRect;

    // By a tutorial: nobody leaves, and the list rests where it is. After that no arrow points at a treat any more.
    void SwitchExitLocked(bool exitLocked);
    HESoftShopPlacement* ScrollToTreat() const; // the first one that can be bought; none: nothing can

    WindowType _windowType() const override { return {"IceCreamSeasonEventShopScreen"}; }
    void CloseByButton() override;
    Rect* IceCreamTarget() override;
    Rect* GemsTarget() override;
    ::GemsUI* GemsUI() override { return _gemsUI.Get(); }
    CountingBalance* HybridEventBalanceLabel() override;

private:
    void OnOpened() override;
    void SubscribeEvents() override;
    void FadeIn() override;
    void Refresh() const;
    void OnBought(int index);

    friend Container;
    struct Needs {
        MHybridEvent& mHybridEvent;
        Templates& templates;
        Texts& texts;
    };
    Given<Needs> _needs;
    std::vector<HESoftShopPlacement*> _placements;
    bool _exitLocked = false;
};
BOOST_DESCRIBE_STRUCT(HESoftShopScreen, (),
                      (_placementsParent, _placementPrefab, _timerLabel, _balanceLabel, _gemsUI, _scrollRect))
