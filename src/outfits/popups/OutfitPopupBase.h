#pragma once
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/reactive/Signal.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "outfits/cards/OutfitRarityLook.h"

class OutfitsConfig;
class Texts;
struct OutfitItemConfig;

// Opens over the outfits window and tells about one piece. Its object is active exactly while it is open.
class OutfitPopupBase : public Component {
public:
    std::vector<Ref<Button>> _closeButtons;
    Ref<OutfitRarityLook> _rarityLook; // behind its picture
    Ref<Image> _previewIcon;
    Ref<Label> _name, _setName, _rarityLabel; // the latter two may be left out
    Ref<Label> _allProfitLabel;
    Ref<Object> _descriptionPanel; // common pieces have nothing to say there
    std::vector<Ref<Label>> _buffsLabels;

    Signal<> FinallyOpened; // it stands still

    void Wake() override;
    void Close();
    void LockCloseButtons(bool locked) const; // for tutorials

protected:
    void Open();
    virtual void OnOpened() {}
    virtual void OnClosed() {}
    void ShowPiece(const OutfitItemConfig& piece) const;

    friend Container;
    struct Needs {
        const OutfitsConfig& outfitsConfig;
        Texts& texts;
    };
    Given<Needs> _needs;

private:
    Tween _closing;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(OutfitPopupBase, (),
                      (_closeButtons, _rarityLook, _previewIcon, _name, _setName, _rarityLabel, _allProfitLabel,
                       _descriptionPanel, _buffsLabels))

// While a tutorial points at another button.
void LockForTutorial(Button& button, bool locked);
