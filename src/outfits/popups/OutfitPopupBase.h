#pragma once
#include <vector>

#include "engine/scene/Given.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "outfits/cards/OutfitRarityLook.h"
#include "ui/elements/InnerPopup.h"

class OutfitsConfig;
class Texts;
struct OutfitItemConfig;

// Opens over the outfits window and tells about one piece.
class OutfitPopupBase : public InnerPopup {
public:
    Ref<OutfitRarityLook> _rarityLook; // behind its picture
    Ref<Image> _previewIcon;
    Ref<Label> _name, _setName, _rarityLabel; // the latter two may be left out
    Ref<Label> _allProfitLabel;
    Ref<Object> _descriptionPanel; // common pieces have nothing to say there
    std::vector<Ref<Label>> _buffsLabels;

protected:
    void ShowPiece(const OutfitItemConfig& piece) const;

    friend Container;
    struct Needs {
        const OutfitsConfig& outfitsConfig;
        Texts& texts;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(OutfitPopupBase, (InnerPopup),
                      (_rarityLook, _previewIcon, _name, _setName, _rarityLabel, _allProfitLabel, _descriptionPanel,
                       _buffsLabels))
