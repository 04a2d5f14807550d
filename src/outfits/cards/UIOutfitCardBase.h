#pragma once
#include "core/pool/PooledBehaviour.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Math.h"
#include "engine/widgets/Rect.h"
#include "outfits/cards/OutfitRarityLook.h"
#include "outfits/items/OutfitBodyPart.h"
#include "outfits/items/OutfitSet.h"
#include "ui/elements/ButtonUpscaler.h"

class Button;
class Image;
class OutfitsConfig;

// A flat card of something to wear.
class UIOutfitCardBase : public PooledBehaviour {
public:
    Rect* _rect = nullptr;
    Button* _button = nullptr;
    ButtonUpscaler* _buttonUpscaler = nullptr; // optional
    Object* _redMarker = nullptr;              // the player hasn't looked at it yet
    OutfitRarityLook* _rarityLook = nullptr;
    Image* _icon = nullptr;

    // By these the pages sort and filter.
    virtual OutfitBodyPart BodyPart() const = 0;
    virtual bool Applied() const = 0; // it is worn
    virtual OutfitRarity Rarity() const = 0;
    virtual OutfitSet Set() const = 0;
    virtual int Level() const = 0;
    virtual bool Viewed() const = 0;

    Rect& MainRectTf() const { return *_rect; }
    Button& CardButton() const { return *_button; }
    Color GlowColor() const { return _glowColor; }

    void Clear() { ReturnToPool(); }
    void LockInteraction() { SwitchInteraction(false); }
    void UnlockInteraction() { SwitchInteraction(true); }
    void UpdateRedMarker();
    virtual void OnTakeFromBox() {}
    void LieAsCopy(int number); // the second one of a piece is 1: each lies in its own way

    void OnReturnToPool() override;

protected:
    void ShowRarity(OutfitRarity rarity);

    friend Container;
    struct Needs {
        const OutfitsConfig& outfitsConfig;
    };
    Given<Needs> _needs;
    Color _glowColor{1};
    Subscriptions _pooledLifetimeDisposable; // until it is back in its pool

private:
    void SwitchInteraction(bool on);
};
BOOST_DESCRIBE_STRUCT(UIOutfitCardBase, (PooledBehaviour),
                      (_rect, _button, _buttonUpscaler, _redMarker, _rarityLook, _icon))
