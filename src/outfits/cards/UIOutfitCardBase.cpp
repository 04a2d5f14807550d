/*
 * What the flat cards share: colours by rarity, the red marker, the locking of clicks, and
 * subscriptions that end when the card goes back to its pool.
 */
#include "outfits/cards/UIOutfitCardBase.h"

#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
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

// Odd copies are mirrored, and the tilts repeat after four: copy 5 is mirrored and turned by
// Tilts[1], 10 degrees.
void UIOutfitCardBase::LieAsCopy(int number) {
    static constexpr float Tilts[] = {0, 10, -14, -10}; // degrees
    Object& picture = _icon->Owner();
    picture.SetLocalScale({number % 2 == 0 ? 1 : -1, 1, 1});
    picture.SetLocalRotation(Turned({0, 0, Tilts[number % std::size(Tilts)]}));
}

void UIOutfitCardBase::OnReturnToPool() {
    PooledBehaviour::OnReturnToPool();
    // Otherwise a reused card would still react to what it showed before.
    _pooledLifetimeDisposable.Clear();
}
