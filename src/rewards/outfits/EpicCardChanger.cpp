#include "rewards/outfits/EpicCardChanger.h"

#include "engine/content/Services.h"
#include "engine/scene/Scene.h"
#include "rewards/boxes/opening/LootBoxOpener.h"
#include "rewards/outfits/OutfitLoot.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"

static const ServiceKind<EpicCardChanger> epicCardChangerKind;

namespace PrefKeys {
static const PrefKey<int> EpicCardWasGiven{"EpicCardChanger_CardWasChanged"};
}

void EpicCardChanger::Construct(LootBoxOpener& opener) {
    if (!CardWasChanged()) opener.OnLootBoxOpened = [this](LootBoxOpenerData& box) { PutEpicCard(box); };
}

bool EpicCardChanger::CardWasChanged() const { return _needs->prefsManager.HasKey(PrefKeys::EpicCardWasGiven); }

void EpicCardChanger::PutEpicCard(LootBoxOpenerData& box) const {
    if (!box.IsIAP || box.Type != LootBoxType::big || CardWasChanged()) return;
    _needs->prefsManager.SetInt(PrefKeys::EpicCardWasGiven, 1);
    box.Loot.back().TakeBack();
    box.Loot.back() = OutfitLoot(OutfitRarity::Epic).GetData(_needs->scene.container);
}
