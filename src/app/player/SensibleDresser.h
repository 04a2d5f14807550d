#pragma once

class MInventory;
class OutfitItem;
class OutfitsConfig;
class Scene;

// Wears what pays most. What isn't worn is kept, as if for a set, until a quest asks for something else.
class SensibleDresser {
public:
    explicit SensibleDresser(Scene& park);

    void Dress() const;
    void Salvage() const; // the piece that is missed least makes one that is worn better

private:
    int Pays(const OutfitItem& piece) const; // percent more of all income

    MInventory& _outfits;
    const OutfitsConfig& _config;
};
