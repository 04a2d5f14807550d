#pragma once
#include <vector>

#include "engine/content/Templates.h"
#include "meta/bossfight/office/WorldMetaCard.h"

class MPool;

// The ideas that lie on the desk of a Big Fish.
class BossWorldCards : public Component {
public:
    using Card = MetaInventory::Card;

    std::vector<Ref<Object>> _cardPoints; // free places are taken in this order
    TemplateOf<WorldMetaCard> _template;

    Signal<Card> Clicked;

    bool IsEnoughSpace() const { return FreePoint() != nullptr; }
    void AddCard(const Card& card); // there is room
    void RemoveCard(const Card& card);
    void Clear();
    void Hop() const; // all of them, one after the other
    std::vector<const MetaCard*> SelectedCards() const;

private:
    Object* FreePoint() const; // none: all are taken

    friend Container;
    struct Needs {
        MPool& mPool;
    };
    Given<Needs> _needs;
    std::vector<WorldMetaCard*> _selectedCards;
    Subscriptions _clicks;
};
BOOST_DESCRIBE_STRUCT(BossWorldCards, (), (_cardPoints, _template))
