#pragma once
#include "economy/income/IncomeBoostSource.h"
#include "engine/content/Templates.h"
#include "engine/scene/Component.h"

class Clock;
class Fingers;
class IncomeBoosts;
class IncomeBuffPreview;
class Label;
class MPool;
class MUI;
class Tweens;
struct LevelStats;

// Opens under the money and lists every boost of the income that runs. The next touch closes it.
class MoneyUIInfoPanel : public Component {
public:
    static constexpr double UnitsShownFrom = 1e12; // 1T: after it come letters that nobody knows

    Ref<Label> _multiplier;                   // of the boosts, as beside the money
    Ref<Object> _incomeStats, _inactiveLabel; // with that; shown when no boost runs
    Ref<Object> _unitsHint;                   // shown once letters are near
    Ref<Object> _previewParent;               // the rows
    Ref<Object> _timesHint;                   // some end by themselves, whether or not anybody plays
    TemplateOf<IncomeBuffPreview> _buffPreviewTemplate;

    Signal<> Closed;

    void Wake() override;
    void Update() override;
    void Disable() override;                                   // a window took the place of what it belongs to
    void OnDestroy() override { _lifetimeDisposable.Clear(); } // boosts end with the park, too

    void Open();
    void Close();

private:
    void Register(const MIncomeBoostSources::Source& source);
    void Remove(const MIncomeBoostSources::Source& source);
    void ShowSum() const;

    friend Container;
    struct Needs {
        MIncomeBoostSources& mIncomeBoostSources;
        const IncomeBoosts& incomeBoosts;
        const LevelStats& levelStats;
        MPool& mPool;
        MUI& mUI;
        Tweens& tweens;
        const Fingers& fingers;
        const Clock& clock;
    };
    Given<Needs> _needs;
    std::vector<IncomeBuffPreview*> _buffPreviews; // the strongest first as one came last; equal ones as they came
    bool _opened = false;
    double _openedAt = 0; // unscaled time
    Subscriptions _lifetimeDisposable;
};
BOOST_DESCRIBE_STRUCT(MoneyUIInfoPanel, (),
                      (_multiplier, _incomeStats, _inactiveLabel, _unitsHint, _previewParent, _timesHint,
                       _buffPreviewTemplate))
