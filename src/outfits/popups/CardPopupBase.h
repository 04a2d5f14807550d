#pragma once
#include <memory>

#include "engine/widgets/Panel.h"
#include "outfits/popups/OutfitPopupBase.h"

class MInventory;
class OutfitItem;

// Tells about a piece that somebody owns, and how far it has come.
class CardPopupBase : public OutfitPopupBase {
public:
    using Super = OutfitPopupBase;
    using Item = std::shared_ptr<OutfitItem>;

    Ref<Object> _legendaryView; // only legendary pieces have it; may be left out
    Ref<Label> _levelLabel;
    Ref<Panel> _progressBarFilling;
    Ref<Label> _progressLabel;  // on the bar; may be left out
    bool _isGuestStars = false; // who wears it; else the player

    virtual void SetItem(const Item& item); // before it opens
    const Item& ShownItem() const { return _item; }
    using OutfitPopupBase::Open;

protected:
    void OnClosed() override { OnCloseDisposables.Clear(); }
    void UpdateLevelTexts() const;
    void UpdateProgressBar() const;

    friend Container;
    struct Needs {
        const OutfitsConfig& outfitsConfig;
        MInventory& mInventory;
        Texts& texts;
    };
    Given<Needs> _needs;
    Subscriptions OnCloseDisposables;

private:
    Item _item;
};
BOOST_DESCRIBE_STRUCT(CardPopupBase, (OutfitPopupBase),
                      (_legendaryView, _levelLabel, _progressBarFilling, _progressLabel, _isGuestStars))
