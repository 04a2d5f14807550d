#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "engine/scene/Math.h"

class AssetsPopup;
class Label;
class MetaCardSlot;
class MetaConfig;
class MetaInventory;
class MLevelUpgrades;
class Panel;
class PrefsManager;
class Rect;
class RunningLevel;
class Screen;
struct LevelStats;

// Over the upgrades of the park: the ideas that work in it, how much power they have, and what that brings.
class MetaCardsPanel : public Component {
public:
    std::vector<Ref<MetaCardSlot>> _slots;
    Ref<AssetsPopup> _assetsPopup;
    Ref<Label> _title, _powerName, _powerLabel, _visitorsLabel, _incomeLabel;
    Ref<Panel> _powerProgressBar;
    Ref<Object> _facts;      // come with the first place
    float _factsHeight = 0;  // that the panel is lower by without them below
    float _aroundPlaces = 0; // above and below them, units
    Ref<Rect> _list;         // of the upgrades, which makes room

    void Construct(const RunningLevel& running);
    static constexpr auto Inject = &MetaCardsPanel::Construct;
    void Wake() override;
    void Enable() override { Fit(); }
    void LateUpdate() override; // a computer's window may be made wider meanwhile

    const std::vector<Ref<MetaCardSlot>>& Slots() const { return _slots; }
    ::AssetsPopup& AssetsPopup() const { return *_assetsPopup; }

private:
    int TotalVisitors() const;     // that the park's upgrades lead to
    void SetLocked(bool isLocked); // all of it: then it is small
    void Fit();                    // in the window, with the list
    float WidthOfWindow() const;   // units

    friend Container;
    struct Needs {
        const MetaInventory& metaInventory;
        const MetaConfig& metaConfig;
        const MLevelUpgrades& mLevelUpgrades;
        const LevelStats& levelStats;
        const PrefsManager& prefsManager;
        const Screen& screen;
    };
    Given<Needs> _needs;
    float _fromTop = 0; // of the window
    Vec2 _listPlace{0}; // were it alone there
    float _taken = 0;   // of the list's height
    float _fittedInto = 0;
    bool _isBelow = false;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(MetaCardsPanel, (),
                      (_slots, _assetsPopup, _title, _powerName, _powerLabel, _visitorsLabel, _incomeLabel,
                       _powerProgressBar, _facts, _factsHeight, _aroundPlaces, _list))
