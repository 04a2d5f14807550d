#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "rewards/boxes/ILootUI.h"

class ILootBoxReward;
class Image;
class Label;
class OutfitRarityLook;
class OutfitsConfig;
class Parallax;
class Rect;

// The card of an outfit, or of the plan for one, out of a box: held up to the light when it comes out, then one of
// many.
class OutfitsItemCard3D : public Component, public ILootUI {
public:
    Ref<OutfitRarityLook> _background;
    Ref<Image> _preview;
    Ref<Label> _nameLabel, _rarityLabel;
    Ref<Parallax> _parallax;
    Ref<Object> _blink; // a light that runs over it

    void Init(const ILootBoxReward& item);
    const ILootBoxReward* Item() const { return _item; }

    Rect& MainRectTf() override;
    void Clear() override;
    void OnTakeFromBox() override { HoldUp(true); }
    void OnShowLastTime() override { HoldUp(false); }

private:
    void HoldUp(bool isHeld);

    friend Container;
    struct Needs {
        const OutfitsConfig& outfitsConfig;
    };
    Given<Needs> _needs;
    const ILootBoxReward* _item = nullptr;
};
BOOST_DESCRIBE_STRUCT(OutfitsItemCard3D, (), (_background, _preview, _nameLabel, _rarityLabel, _parallax, _blink))
