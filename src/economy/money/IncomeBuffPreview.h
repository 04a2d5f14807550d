#pragma once
#include "core/pool/PooledBehaviour.h"
#include "economy/income/IncomeBoostSource.h"

class Image;
class Label;
class Texts;
struct OutfitBoostSource;

// An income boost in the list under the money: what it is, how much it gives, and how long it still runs.
class IncomeBuffPreview : public PooledBehaviour {
public:
    Image* _preview = nullptr;
    Label *_multiplier = nullptr, *_description = nullptr, *_duration = nullptr;
    Object* _timer = nullptr; // with the duration

    void Init(MIncomeBoostSources::Source source);
    void UpdateNumbers() const; // that change by themselves
    const MIncomeBoostSources::Source& Source() const { return _source; }
    void OnReturnToPool() override;

private:
    void UpdateVisual(float multiplier) const;
    std::string NameOf(const OutfitBoostSource& outfit) const;

    friend Container;
    struct Needs {
        Texts& texts;
    };
    Given<Needs> _needs;

    MIncomeBoostSources::Source _source;
    Subscriptions _pooledDisposable; // of this use
};
BOOST_DESCRIBE_STRUCT(IncomeBuffPreview, (PooledBehaviour), (_preview, _multiplier, _description, _duration, _timer))
