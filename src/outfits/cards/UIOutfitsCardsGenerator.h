/*
 * Declares the maker of cards for owned pieces, blueprints and locked pieces. Locked cards come
 * back ready with their config and action, while the others still need an Init from the caller.
 * The templates and the waiting parent are held by reference and must outlive it.
 */
#pragma once
#include <functional>
#include <string>
#include <vector>

class Object;
class Templates;
class UIOutfitCardBase;
class UIOutfitsBlueprintCard;
class UIOutfitsItemCard;
class UIOutfitsLockedCard;
struct OutfitItemConfig;

// Makes the cards of the outfits window. Each is hidden until it has its place.
class UIOutfitsCardsGenerator {
public:
    using LockedAction = std::function<void(const OutfitItemConfig&)>;

    UIOutfitsCardsGenerator(Templates& templates, Object& parent) : _templates(templates), _parent(parent) {}

    UIOutfitsItemCard& GenerateCard();
    UIOutfitsBlueprintCard& GenerateBlueprint();
    // The card keeps the address of the config, so the config must live as long as the card.
    UIOutfitsLockedCard& GenerateLockedCard(const OutfitItemConfig& itemConfig, const LockedAction& action);
    std::vector<UIOutfitsLockedCard*> GenerateLockedCards(const std::vector<const OutfitItemConfig*>& itemConfigs,
                                                          const LockedAction& action);
    void ReturnCard(UIOutfitCardBase& card) const;

private:
    template <class Card>
    Card& Generate(const std::string& from);

    Templates& _templates;
    // Cards start here and pass through again in ReturnCard before they are destroyed.
    Object& _parent; // of those without a place
    int _instanceCount = 0;
};
