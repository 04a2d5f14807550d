#pragma once
#include <map>

#include "engine/reactive/Signal.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Math.h"
#include "outfits/items/OutfitRarity.h"

class Button;
class Image;
class Panel;
class RarityFrame;
struct OutfitItemConfig;

// A piece that a plan needs, and whether it is there.
class UIOutfitForgeCard : public Component {
public:
    Ref<Button> _button;
    Ref<Panel> _backImage, _frontImage;
    Ref<Object> _completedImage;
    Ref<Image> _preview;
    Ref<RarityFrame> _frame;
    float _completedAlpha = 0.5f;                        // of the colours, once it is there
    std::map<OutfitRarity, Color> _outColors, _inColors; // behind and in front
    Color _emptyOutColor{1}, _emptyInColor{1};

    Signal<> CardPressed;

    void Init(const OutfitItemConfig& config, bool finished);
    void SetEmpty(); // the plan needs no more
    void Wake() override;

private:
    void SetColors(Color back, Color front) const;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(UIOutfitForgeCard, (),
                      (_button, _backImage, _frontImage, _completedImage, _preview, _frame, _completedAlpha, _outColors,
                       _inColors, _emptyOutColor, _emptyInColor))
