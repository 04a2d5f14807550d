/*
 * Creates cards from templates under a waiting parent and takes them back. The public methods go
 * through Generate, which picks the template by name, numbers the new object and injects it;
 * locked cards are also initialised here.
 */
#include "outfits/cards/UIOutfitsCardsGenerator.h"

#include "engine/content/Templates.h"
#include "outfits/cards/UIOutfitsBlueprintCard.h"
#include "outfits/cards/UIOutfitsLockedCard.h"

template <class Card>
Card& UIOutfitsCardsGenerator::Generate(const std::string& from) {
    Card& card = _templates.Instantiate(TemplateOf<Card>{&_templates.Get("widgets/outfits/" + from)}, _parent);
    // One counter serves all kinds of cards, so the numbers don't start again for each kind.
    card.Owner().name += std::to_string(_instanceCount++);
    // Has to come before a card's Init, which reads _needs for the colours of the rarity.
    card.Owner().Inject();
    return card;
}

UIOutfitsItemCard& UIOutfitsCardsGenerator::GenerateCard() { return Generate<UIOutfitsItemCard>("ItemCard"); }

UIOutfitsBlueprintCard& UIOutfitsCardsGenerator::GenerateBlueprint() {
    return Generate<UIOutfitsBlueprintCard>("BlueprintCard");
}

UIOutfitsLockedCard& UIOutfitsCardsGenerator::GenerateLockedCard(const OutfitItemConfig& itemConfig,
                                                                 const LockedAction& action) {
    auto& card = Generate<UIOutfitsLockedCard>("LockedCard");
    card.Init(itemConfig, action);
    return card;
}

std::vector<UIOutfitsLockedCard*> UIOutfitsCardsGenerator::GenerateLockedCards(
    const std::vector<const OutfitItemConfig*>& itemConfigs, const LockedAction& action) {
    std::vector<UIOutfitsLockedCard*> cards;
    for (const OutfitItemConfig* config : itemConfigs) cards.push_back(&GenerateLockedCard(*config, action));
    return cards;
}

// The pages controller's lists aren't touched here, so the card must be taken out of them first,
// or they keep a pointer to a destroyed one.
void UIOutfitsCardsGenerator::ReturnCard(UIOutfitCardBase& card) const {
    card.Owner().SetActive(false);
    card.Owner().SetParent(_parent, false); // it counts no more among those on the page
    card.Owner().Destroy();
}
