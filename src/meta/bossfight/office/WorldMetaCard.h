#pragma once
#include "core/pool/PooledBehaviour.h"
#include "meta/cards/MetaInventory.h"

class Model;
class MouseClickableObject;
class Tweens;

// An idea on the desk: its toy stands on its card.
class WorldMetaCard : public PooledBehaviour {
public:
    using Super = PooledBehaviour;
    Model *_ground = nullptr, *_toy = nullptr;
    MouseClickableObject* _mouseClickable = nullptr;
    Vec3 _hopsFrom{0, 2.5f, -4}; // from its place

    void Wake() override;
    void Initialize(const MetaInventory::Card& card);
    void AnimateAppearing(); // the toy hops there
    void AnimateDisappearing();
    void Hop(double after) const; // the toy, in its place; seconds

    const MetaInventory::Card& Card() const { return _card; }
    const MouseClickableObject& MouseClickable() const { return *_mouseClickable; }

private:
    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
    MetaInventory::Card _card;
    float _toyHeight = 0; // above the card, as it stands there
};
BOOST_DESCRIBE_STRUCT(WorldMetaCard, (PooledBehaviour), (_ground, _toy, _mouseClickable, _hopsFrom))
