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

// Opens under the money and lists every boost of the income that runs. The next touch closes it.
class MoneyUIInfoPanel : public Component {
public:
    Ref<Label> _multiplier;                   // of all together
    Ref<Object> _incomeStats, _inactiveLabel; // with that; shown when no boost runs
    Ref<Object> _previewParent;               // the rows
    TemplateOf<IncomeBuffPreview> _buffPreviewTemplate;

    Signal<> Closed;

    void Construct(MIncomeBoostSources& boostSources, const IncomeBoosts& boosts, MPool& pool, MUI& mui, Tweens& tweens,
                   const Fingers& fingers, const Clock& clock);
    static constexpr auto Inject = &MoneyUIInfoPanel::Construct;
    void Wake() override;
    void Update() override;

    void Open();
    void Close();

private:
    void Register(const MIncomeBoostSources::Source& source);
    void Remove(const MIncomeBoostSources::Source& source);
    void ShowSum() const;

    MIncomeBoostSources* _boostSources = nullptr;
    const IncomeBoosts* _boosts = nullptr;
    MPool* _pool = nullptr;
    MUI* _mui = nullptr;
    Tweens* _tweens = nullptr;
    const Fingers* _fingers = nullptr;
    const Clock* _clock = nullptr;
    std::vector<IncomeBuffPreview*> _buffPreviews; // the strongest first; equal ones as they came
    bool _opened = false;
    double _openedAt = 0; // unscaled time
    Subscriptions _lifetimeDisposable;
};
BOOST_DESCRIBE_STRUCT(MoneyUIInfoPanel, (),
                      (_multiplier, _incomeStats, _inactiveLabel, _previewParent, _buffPreviewTemplate))
