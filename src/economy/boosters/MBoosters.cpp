/*
 * Owns one BoosterBase for each kind asked for so far, set up from config/Boosters and the save.
 * They stand in a list from which nothing is removed, so the references that GetBooster hands out
 * stay valid as it grows. Each StateChanged writes the whole list to the save, while loading goes
 * through SetData, which raises nothing. The purchase limits are kept apart from this, in two
 * integer keys.
 */
#include "economy/boosters/MBoosters.h"

#include <algorithm>

#include "engine/content/Services.h"
#include "engine/scene/Scene.h"
#include "saves/ListWrapper.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"
#include "saves/cloud/CloudBootstrapPart.h"
#include "saves/time/MAfkTimer.h"

namespace PrefKeys {
static const PrefKey<std::string> BoostersSave{"BoostersSave"};
static const PrefKey<int> LimitOfGemMultiplier{"LimitedBoostKey_GemMultiplicator"};
static const PrefKey<int> LimitOfOthers{"LimitedBoostKey_BoxBooster"}; // all others together
} // namespace PrefKeys

static const ServiceKind<MBoosters> mBoostersKind;

void BoosterConfig::CheckSettings(const ContentCheck&) const {
    if (_gemPrice <= 0) throw ContentError("/_gemPrice", "must be above 0");
    if (_duration <= 0) throw ContentError("/_duration", "must be above 0");
}

// Checks that each enumerator has a config, and each lasting one a button template as well:
// TimeAccelerator needs screen/extras/TimeAccelerator, BoxUpgrader needs none.
static void CheckConfigs(ContentCheck& check, const std::string& document) {
    std::map<BoosterType, BoosterConfig> configs;
    check.templates.ReadInto(configs, document);
    boost::mp11::mp_for_each<boost::describe::describe_enumerators<BoosterType>>([&](auto type) {
        if (!configs.contains(type.value))
            check.Add(check.templates.FileOf(document).string() + ": says nothing about '" + type.name + "'");
        const std::string button = std::string("screen/extras/") + type.name;
        if (std::ranges::count(LastingBoosters, type.value) > 0 && !check.templates.Exists(button))
            check.Add(check.templates.FileOf(button).string() + ": is missing, so whoever has a " + type.name +
                      " can't use it");
    });
}
static const DocumentKind configsKind("config/Boosters", &CheckConfigs);

void MBoosters::Construct(Templates& templates, PhaseList& phases, CloudBootstrapPart& cloudBootstrapPart,
                          MAfkTimer& mAfkTimer) {
    // Has to come before LoadBoosters: Add looks the config up with at(), which throws for a kind
    // that isn't there.
    templates.ReadInto(_boostersConfig, "config/Boosters");
    LoadBoosters();
    _lifetime.Add(cloudBootstrapPart.CloudGameReload.Subscribe([this] {
        LoadBoosters();
        // Only after all are loaded, because each raise saves the whole list; one in the middle of
        // loading would save stocks that are still emptied.
        for (const BoosterBase& booster : _boosters) booster.StateChanged.Raise(); // what they do begins or ends
    }));
    // Or all the time away would be paid with those that ended meanwhile.
    _lifetime.Add(mAfkTimer.PauseTimeSkipped.Subscribe([this](float) { EndThoseOver(); }));
    phases.Add(Phase::Updates, [this] { EndThoseOver(); });
}

void MBoosters::EndThoseOver() {
    for (BoosterBase& booster : _boosters) booster.EndWhenOver();
}

void MBoosters::LoadBoosters() {
    ListWrapper<BoosterJson> saved;
    LoadRecord(_needs->prefsManager, PrefKeys::BoostersSave, saved);
    // Empties those already known first, or a kind that the loaded save doesn't mention would keep
    // its old stock.
    for (BoosterBase& booster : _boosters) booster.SetData({.Type = booster.Type()});
    for (const BoosterJson& booster : saved.List) GetBooster(booster.Type).SetData(booster);
}

BoosterBase& MBoosters::GetBooster(BoosterType type) {
    const auto known = std::ranges::find(_boosters, type, &BoosterBase::Type);
    // A kind met for the first time gets an entry with nothing in stock, so callers needn't check
    // for a missing one.
    return known == _boosters.end() ? Add({.Type = type}) : *known;
}

BoosterBase& MBoosters::Add(const BoosterJson& saved) {
    BoosterBase& added =
        _boosters.emplace_back(_boostersConfig.at(saved.Type), saved, _needs->clock, _needs->candyShopEvents);
    added.StateChanged.Subscribe([this] { SaveBoosters(); }).ForGood();
    return added;
}

void MBoosters::SaveBoosters() const {
    ListWrapper<BoosterJson> saved;
    for (const BoosterBase& booster : _boosters) saved.List.push_back(booster.GetData());
    SaveRecord(_needs->prefsManager, PrefKeys::BoostersSave, saved);
}

static std::string_view LimitKey(BoosterType type) {
    // Three kinds share the second key, so DecreaseTries for one of them lowers CurrentTries for
    // the other two as well.
    return type == BoosterType::GemMultiplier ? PrefKeys::LimitOfGemMultiplier : PrefKeys::LimitOfOthers;
}

int MBoosters::CurrentTries(BoosterType type) const {
    // Until something is stored the configured limit counts: with a limit of 5 this gives 5, and
    // the first DecreaseTries stores 4.
    return _needs->prefsManager.GetInt(LimitKey(type), _boostersConfig.at(type)._maxLimitAmount);
}
void MBoosters::DecreaseTries(BoosterType type) { _needs->prefsManager.SetInt(LimitKey(type), CurrentTries(type) - 1); }
void MBoosters::ResetTries() {
    // Skips kinds with -1, which could otherwise overwrite the number of a limited kind under the
    // same key.
    for (const auto& [type, config] : _boostersConfig)
        if (config._maxLimitAmount > 0) _needs->prefsManager.SetInt(LimitKey(type), config._maxLimitAmount);
}
