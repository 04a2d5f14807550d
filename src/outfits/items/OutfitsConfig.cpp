/*
 * Loads the catalogue of outfits, links blueprints to the pieces in it, and answers lookups and
 * random draws. The constructor reads the documents first, then gives each piece its set and body
 * part, then builds the blueprints, which point into the loaded sets. Lookups return references or
 * pointers to these same elements, so they are good only as long as the config lives.
 * CheckSettings holds the rules that some of the lookups count on.
 */
#include "outfits/items/OutfitsConfig.h"

#include <algorithm>

#include "engine/content/Names.h"
#include "engine/content/Services.h"
#include "engine/content/Templates.h"
#include "engine/frame/Random.h"
#include "engine/frame/RandomPicks.h"
#include "outfits/items/OutfitItem.h"

static const ServiceKind<OutfitsConfig> outfitsConfigKind;
// Builds a whole config just for the check and drops it, so that whatever the constructor throws
// on comes up here.
static const DocumentKind configKind("config/Outfits", [](ContentCheck& check, const std::string&) {
    const OutfitsConfig all(check.templates); // with the documents that it reads besides
});
static const DocumentKind setsKind("config/outfits", &ReadAs<ItemsSet>);

namespace {

// Goes through the enumerators in the order in which they are described; the check of badges below
// depends on that order.
template <class Term, class Do>
void ForEachTerm(const Do& act) {
    boost::mp11::mp_for_each<boost::describe::describe_enumerators<Term>>(
        [&](auto term) { act(term.value, std::string(term.name)); });
}

} // namespace

const OutfitItemConfig& ItemsSet::Item(OutfitBodyPart bodyPart) const {
    if (bodyPart == OutfitBodyPart::Head) return HeadItem;
    return bodyPart == OutfitBodyPart::Body ? BodyItem : LegsItem;
}

// A set may be written in place as an object, or as a string that names the document to read it
// from.
void Read(const json::value& value, ItemsSet& out, Reading& reading, const Place& at) {
    if (!value.is_string()) return ReadSettings(ReadObject(value, at), out, reading, at);
    DocumentName document;
    Read(value, document, reading, at);
    reading.templates->ReadInto(out, document);
}

OutfitsConfig::OutfitsConfig(Templates& templates) {
    templates.ReadInto(*this, "config/Outfits");
    templates.ReadInto(_upgradesConfig, "config/OutfitUpgrades");
    // These two fields are not among the described ones of a piece. Without this step each piece
    // would keep the defaults and pass for the Head of Default.
    for (auto& [set, items] : _outfitSets) {
        items.HeadItem.BodyPart = OutfitBodyPart::Head;
        items.BodyItem.BodyPart = OutfitBodyPart::Body;
        items.LegsItem.BodyPart = OutfitBodyPart::Legs;
        items.HeadItem.Set = items.BodyItem.Set = items.LegsItem.Set = set;
    }
    for (const auto& [set, blueprints] : _blueprintSets) {
        AddBlueprint({set, OutfitBodyPart::Head}, blueprints.HeadBlueprint);
        AddBlueprint({set, OutfitBodyPart::Body}, blueprints.BodyBlueprint);
        AddBlueprint({set, OutfitBodyPart::Legs}, blueprints.LegsBlueprint);
    }
}

void OutfitsConfig::AddBlueprint(Piece result, const std::vector<Piece>& recipe) {
    // An empty recipe means that the piece can't be forged: no entry is made, and GetBlueprint
    // gives null for it.
    if (recipe.empty()) return;
    ItemBlueprintConfig& blueprint = _blueprints[result];
    // GetItem throws for a set that was not loaded, so a recipe that names one stops the
    // construction.
    blueprint.ResultItem = &GetItem(result.Set, result.BodyPart);
    for (const Piece& piece : recipe) blueprint.Recipe.push_back(&GetItem(piece.Set, piece.BodyPart));
}

std::vector<OutfitSet> OutfitsConfig::Sets() const {
    std::vector<OutfitSet> sets;
    for (const auto& [set, items] : _outfitSets) sets.push_back(set);
    return sets;
}

// Three pieces for each set, those of events included; callers filter them. The pointers lead to
// the config's own elements, so comparing addresses tells pieces apart.
std::vector<const OutfitItemConfig*> OutfitsConfig::GetAllItems() const {
    std::vector<const OutfitItemConfig*> all;
    for (const auto& [set, items] : _outfitSets)
        all.insert(all.end(), {&items.HeadItem, &items.BodyItem, &items.LegsItem});
    return all;
}

const OutfitItemConfig& OutfitsConfig::GetItem(OutfitSet set, OutfitBodyPart bodyPart) const {
    // Throws when the set is not loaded. PieceOf looks for the set first for this reason, as its
    // names come from a save.
    return _outfitSets.at(set).Item(bodyPart);
}

// Pieces of events can be drawn here, unlike in GetItemByRarity.
const OutfitItemConfig* OutfitsConfig::GetItem(OutfitBodyPart bodyPart, OutfitRarity rarity, Random& random) const {
    std::vector<const OutfitItemConfig*> fitting = GetAllItems();
    std::erase_if(fitting,
                  [&](const OutfitItemConfig* item) { return item->BodyPart != bodyPart || item->Rarity != rarity; });
    return PickAny(random, "OutfitOfBodyPart", fitting);
}

const OutfitItemConfig* OutfitsConfig::GetItemByRarity(OutfitRarity rarity, Random& random) const {
    std::vector<const OutfitItemConfig*> fitting = GetAllItems();
    std::erase_if(fitting, [&](const OutfitItemConfig* item) { return item->EventItem || item->Rarity != rarity; });
    return PickAny(random, "OutfitOfRarity", fitting);
}

const ItemBlueprintConfig* OutfitsConfig::GetBlueprint(OutfitSet set, OutfitBodyPart bodyPart) const {
    const auto it = _blueprints.find({set, bodyPart});
    return it == _blueprints.end() ? nullptr : &it->second;
}

const ItemBlueprintConfig* OutfitsConfig::GetBlueprintByRarity(OutfitRarity rarity, Random& random) const {
    std::vector<const ItemBlueprintConfig*> fitting;
    // The rarity and the event flag are those of the result; the pieces of the recipe are not
    // looked at.
    for (const auto& [piece, blueprint] : _blueprints)
        if (!blueprint.ResultItem->EventItem && blueprint.ResultItem->Rarity == rarity) fitting.push_back(&blueprint);
    return PickAny(random, "BlueprintOfRarity", fitting);
}

float OutfitsConfig::GetPercentsByCompletedSet(const std::vector<std::shared_ptr<OutfitItem>>& worn) const {
    // Also keeps front() below from an empty list. Body parts are not compared, so the caller has
    // to pass at most one piece for each.
    if (worn.size() < 3) return 0;
    const OutfitItem& first = *worn.front();
    const bool isWhole = std::ranges::all_of(
        worn, [&](const auto& item) { return item->Set() == first.Set() && item->Rarity() == first.Rarity(); });
    return isWhole ? GetFullSetPercentage(first.Rarity()) : 0;
}

const Reward& OutfitsConfig::GetSetReward(OutfitRarity rarity) const {
    // CheckSettings asks for exactly one reward per rarity, so the first match is the only one in
    // settings that pass.
    const auto it = std::ranges::find(_setRewards, rarity, &RewardByRarity::Rarity);
    if (it == _setRewards.end()) throw std::out_of_range("no reward for a whole set of this rarity");
    return *it->Reward;
}

void OutfitsConfig::CheckSettings(const ContentCheck& check) const {
    // The first rule that fails throws and ends the check, so later lines can build on earlier
    // ones: at(set) below is reached only once the set is known to be there.
    const auto need = [](bool holds, const char* where, const std::string& what) {
        if (!holds) throw ContentError(where, what);
    };
    ForEachTerm<OutfitSet>([&](OutfitSet set, const std::string& name) {
        if (set == OutfitSet::Default) return;
        need(_outfitSets.contains(set), "/_outfitSets", "has no " + name);
        need(check.hasText(name), "/_outfitSets", "there is no text for '" + name + "'");
        const ItemsSet& items = _outfitSets.at(set);
        for (const OutfitBodyPart part : {OutfitBodyPart::Head, OutfitBodyPart::Body, OutfitBodyPart::Legs}) {
            const std::string piece = name + boost::describe::enum_to_string(part, "");
            need(check.hasText(piece), "/_outfitSets", "there is no text for '" + piece + "'");
            for (const auto& buff : items.Item(part).Buffs) {
                if (!buff) continue; // its kind is unknown, which was told already
                // A buff other than the profit one needs two texts, such as "FasterWalkingBuff"
                // and "AssistantFasterWalkingBuff".
                std::vector<std::string> terms{buff->Description()};
                if (!dynamic_cast<const AllProfitBuff*>(buff.get())) terms.push_back(buff->DescriptionOfGuestStar());
                for (const std::string& term : terms)
                    need(check.hasText(term), "/_outfitSets", "there is no text for '" + term + "'");
            }
            // One rarity per set lets a set be treated as having a rarity of its own, as the bonus
            // for a whole set does.
            need(items.Item(part).Rarity == GetRarity(set), "/_outfitSets", name + " has pieces of several rarities");
        }
    });
    ForEachTerm<OutfitRarity>([&](OutfitRarity rarity, const std::string& name) {
        need(check.hasText(name), "/_setData", "there is no text for '" + name + "'");
        need(_setData.contains(rarity), "/_setData", "says nothing about " + name);
        need(std::ranges::count(_setRewards, rarity, &RewardByRarity::Rarity) == 1, "/_setRewards",
             "needs one for " + name);
        // Makes sure that GetItemByRarity has at least one piece to draw from for each rarity.
        need(std::ranges::any_of(
                 GetAllItems(),
                 [&](const OutfitItemConfig* item) { return item->Rarity == rarity && !item->EventItem; }),
             "/_outfitSets", "no set is " + name + " and of no event");
    });
    // Starts below 0 so that the first badge may need 0 percent. After that each has to need more
    // than the one before: 0, 10, 25 passes, while 0, 10, 10 fails at the third.
    int least = -1;
    ForEachTerm<AssistantBadgeType>([&](AssistantBadgeType badge, const std::string& name) {
        const auto it = _minPercentsForBadge.find(badge);
        need(it != _minPercentsForBadge.end() && it->second > least, "/_minPercentsForBadge",
             "needs more for " + name + " than for what is before it");
        least = it->second;
    });
}
