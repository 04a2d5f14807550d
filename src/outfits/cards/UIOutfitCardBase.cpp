#include "outfits/cards/UIOutfitCardBase.h"

#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Panel.h"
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

// The first one of each piece leads: the others are smaller, on a paler ground.
void UIOutfitCardBase::LieAsCopy(int number) {
    static constexpr float Tilts[] = {0, 10, -14, -10}; // degrees
    static constexpr float Smaller = 0.74f, Paler = 0.45f;
    const float size = number == 0 ? 1 : Smaller;
    Object& picture = _icon->Owner();
    picture.SetLocalScale({number % 2 == 0 ? size : -size, size, 1});
    picture.SetLocalRotation(Turned({0, 0, Tilts[number % std::size(Tilts)]}));
    _rarityLook->_ground->_tint.a = number == 0 ? 1 : Paler;
}

void UIOutfitCardBase::OnReturnToPool() {
    PooledBehaviour::OnReturnToPool();
    LieAsCopy(0);
    _pooledLifetimeDisposable.Clear();
}
