#pragma once
#include <memory>
#include <vector>

#include "engine/content/Templates.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Given.h"
#include "ui/elements/ITipOwner.h"

class Button;
class GemPromise;
class Label;
class LootBoxUIMediator;
class Reward;
class Texts;
class OutfitsConfig;
class Rect;
class MInventory;
class UIOutfitsLockedCardPopup;

// A thing in an offer. A tap tells more about it, where there is more to tell.
class OfferThing : public Component, public ITipOwner {
public:
    Ref<Object> _picture; // holds that of the reward
    Ref<::Label> _amount;
    Ref<Button> _more;

    std::string words;     // what a tap says, where no window tells it
    Subscriptions promise; // of gems: how many come

    const Rect& SpawnPoint() const override;
    std::string Label() const override { return words; }
};
BOOST_DESCRIBE_STRUCT(OfferThing, (), (_picture, _amount, _more))

// Shows all that an offer gives, straight from what the store's catalogue says.
class OfferContents : public Component {
public:
    TemplateOf<OfferThing> _thing;
    Ref<UIOutfitsLockedCardPopup> _cardPreviewPopup; // tells about clothes; none: they are shown elsewhere

    float _widthOfTwo = 0; // each is so wide when there are no more; 0: always as its template
    bool _arePaid = false; // the player has them already: gems don't count more or less any more

    void Show(const std::vector<std::unique_ptr<Reward>>& rewards);
    void Show(const Reward& reward); // only that

private:
    void Clear() const;
    OfferThing& Add(const Reward& reward);

    friend Container;
    struct Needs {
        Templates& templates;
        Texts& texts;
        const OutfitsConfig& outfitsConfig;
        const MInventory& mInventory;
        const LootBoxUIMediator& lootBoxUIMediator;
        const GemPromise& gemPromise;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(OfferContents, (), (_thing, _cardPreviewPopup, _widthOfTwo, _arePaid))
