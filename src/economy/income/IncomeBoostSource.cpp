#include "economy/income/IncomeBoostSource.h"

#include <algorithm>

#include "engine/content/Services.h"

static const ServiceKind<MIncomeBoostSources> mIncomeBoostSourcesKind;

MIncomeBoostSources::MIncomeBoostSources() {
    _subscriptions.Add(BoostSourceRegistered.Subscribe([this](const Source& source) { RegisterBoostSource(source); }));
    _subscriptions.Add(BoostSourceDisposed.Subscribe([this](const Source& source) {
        const auto listed = std::find(_sources.begin(), _sources.end(), source);
        if (listed != _sources.end()) _sources.erase(listed);
    }));
}

void MIncomeBoostSources::RegisterBoostSource(const Source& source) {
    const auto same = std::find_if(_sources.begin(), _sources.end(),
                                   [&](const Source& listed) { return listed->Type == source->Type; });
    if (source->IsStackable && same != _sources.end())
        (*same)->Duration = source->Duration;
    else
        _sources.push_back(source);
}
