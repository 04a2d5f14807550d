/*
 * Dyes a character as it wakes, with the next entry of each list of colours. Its turn is one more
 * than the highest among the wardrobes in the scene, so that no counter has to be kept elsewhere.
 */
#include "park/characters/Wardrobe.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scene.h"
#include "engine/world/models/Figure.h"

static const ContentKind<Wardrobe> wardrobeKind;

int Wardrobe::NextTurn() const {
    static constexpr int Beginnings = 100; // not every day begins with the same guests
    int last = 0;
    for (const Wardrobe* other : In().All<Wardrobe>()) last = std::max(last, other->_turn);
    // Turns start at 1, since 0 means that nobody has chosen yet.
    return 1 + (last > 0 ? last : _needs->random.Index("Wardrobe", Beginnings));
}

void Wardrobe::Wake() {
    auto* figure = Owner().FindBelow<Figure>();
    if (!figure) return;
    _turn = NextTurn();
    for (auto* choices : {&_complexions, &_clothes}) {
        // Each list wraps round by itself: with 5 complexions and 3 sets of clothes, turn 7 takes
        // entries 2 and 1.
        if (!choices->empty())
            for (const auto& [name, color] : (*choices)[static_cast<std::size_t>(_turn) % choices->size()])
                figure->Dye(name, color);
        *choices = {}; // a park has hundreds of guests, and nobody chooses again
    }
}
