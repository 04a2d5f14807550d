#pragma once
#include "engine/motion/Ease.h"
#include "monetisation/offers/OfferWindow.h"

class Button;
class Graphic;
class Image;
class ItemsOfferController;
class Label;
class OutfitRarityLook;
class Rect;
class Texts;
class UIOutfitsLockedCardPopup;
struct OutfitItemConfig;

// The item of the day, and what comes with it.
class ItemsOfferPopup : public OfferWindow {
public:
    using Super = OfferWindow;
    Ref<Label> _timerText, _name;
    Ref<Image> _preview;
    Ref<OutfitRarityLook> _rarityLook; // behind it
    Ref<Button> _cardInfoButton;
    Ref<UIOutfitsLockedCardPopup> _cardInfoPopup;
    Ref<Graphic> _back;
    Ref<Object> _body, _board;            // the latter with all that comes with it, and the price
    Ref<Object> _stickman, _speechBubble; // who recommends it
    std::vector<Ref<Rect>> _previews;     // fly out from behind it
    BezierEase _previewsEase = BezierEase::OutBack;

    void Wake() override;

    void Init(const OutfitItemConfig& item); // before it opens

    std::vector<std::string> Products() const override; // one for each rarity
    Needed NeededIn() const override { return Needed::Clothes; }
    WindowType _windowType() const override { return {"ItemsOffer"}; }
    void Update() override;

private:
    void OnOpened() override;
    void FadeIn() override;
    void FollowDay();
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}
    struct Entrance {
        double at, seconds;
        float from, overshoot; // its size at first, of 1
        float punch = 0;       // degrees
    };
    void LetFlyOut(const Sequence& all, std::size_t preview) const;
    void LetAppear(const Sequence& all, Object& part, const Entrance& how) const;

    friend Container;
    struct Needs {
        const ItemsOfferController& itemsOfferController;
        Texts& texts;
    };
    Given<Needs> _needs;
    const OutfitItemConfig* _itemConfig = nullptr;
    std::vector<Vec2> _previewPositions;
};
BOOST_DESCRIBE_STRUCT(ItemsOfferPopup, (OfferWindow),
                      (_timerText, _name, _preview, _rarityLook, _cardInfoButton, _cardInfoPopup, _back, _body, _board,
                       _stickman, _speechBubble, _previews, _previewsEase))
