#include "rewards/boxes/DefiniteLootBoxHelper.h"

#include "engine/content/Services.h"
#include "rewards/boxes/LootBoxConfig.h"
#include "saves/PrefKeysOfEach.h"
#include "saves/PrefsManager.h"

static const PrefKeysOfEach<int, LootBoxType, DefiniteLootBoxCategory> Replaced{"LootBoxReplacementAmount"};

static const ServiceKind<DefiniteLootBoxHelper> definiteLootBoxHelperKind;

std::string DefiniteLootBoxHelper::Key(LootBoxType type, DefiniteLootBoxCategory category) {
    return Replaced(type, category);
}

const DefiniteLootBoxData* DefiniteLootBoxHelper::GetDefiniteBox(LootBoxType type, LootBoxSource source,
                                                                 bool isIap) const {
    const DefiniteLootBoxSet* set = _needs->lootBoxConfig.GetReplacementSet(type, source, isIap);
    if (!set) return nullptr;
    const std::string key = Key(type, set->Category);
    const int opened = _needs->prefsManager.GetInt(key);
    if (opened < 0 || opened >= static_cast<int>(set->Datas.size())) return nullptr;
    _needs->prefsManager.SetInt(key, opened + 1);
    return &set->Datas[static_cast<std::size_t>(opened)];
}
