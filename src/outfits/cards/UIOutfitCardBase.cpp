#include "outfits/cards/UIOutfitCardBase.h"

#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "outfits/items/OutfitsConfig.h"

void UIOutfitCardBase::SwitchInteraction(bool on) {
    _button->SetInteractable(on);
    if (_buttonUpscaler) _buttonUpscaler->_isLocked = !on;
}

void UIOutfitCardBase::ShowRarity(OutfitRarity rarity) {
    _glowColor = _needs->outfitsConfig.GetGlowColorByRarity(rarity);
    _rarityLook->Show(rarity);
}

void UIOutfitCardBase::UpdateRedMarker() { _redMarker->SetActive(!Viewed()); }

void UIOutfitCardBase::OnReturnToPool() {
    PooledBehaviour::OnReturnToPool();
    _pooledLifetimeDisposable.Clear();
}
