/*
 * Splits the buffs of one piece, or of several worn together, into two kinds: all-profit percents
 * are summed into a label of their own, and the others become lines for a row of labels. Each
 * percent is taken at the item's present level and rarity, as a whole number, before anything is
 * summed. For several pieces, lines with the same description are merged and the bonus of a
 * completed set joins the all-profit sum. Nothing is kept between calls, so callers must call
 * again once an item changes.
 */
#include "outfits/popups/BuffsDescriptionSetter.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "core/texts/IntFormatted.h"
#include "core/texts/Texts.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "outfits/items/OutfitItem.h"
#include "outfits/items/OutfitsConfig.h"

namespace {

using Lines = std::vector<std::pair<std::string, int>>; // terms with percents

// Labels without a line are switched off, and come back when a later call has enough lines. Lines
// beyond the last label are dropped silently.
void ShowLines(const BuffsDescriptionSetter::Labels& labels, const Lines& lines, Texts& texts) {
    for (std::size_t i = 0; i < labels.size(); ++i) {
        labels[i]->Owner().SetActive(i < lines.size());
        if (i < lines.size()) labels[i]->SetText(texts.Get(lines[i].first, lines[i].second));
    }
}

std::string Plus(float percentage) { return "+" + IntFormatted(percentage) + "%"; }

int GetPercentage(const OutfitItem& item, const OutfitBuff& buff, const OutfitsUpgradesConfig& upgrades) {
    return buff.GetCurrentPercentage(item.Data.Level.Get(), upgrades, item.Rarity());
}

// The cast is of a pointer, so another kind of buff gives null instead of throwing.
bool IsAllProfit(const OutfitBuff& buff) { return dynamic_cast<const AllProfitBuff*>(&buff) != nullptr; }

int GetAllProfit(const OutfitItem& item, const OutfitsUpgradesConfig& upgrades) {
    int sum = 0;
    for (const auto& buff : item.Config.Buffs)
        if (IsAllProfit(*buff)) sum += GetPercentage(item, *buff, upgrades);
    return sum;
}

} // namespace

void BuffsDescriptionSetter::SetBuffsDescriptions(const Labels& labels, Label& allProfitLabel, const OutfitItem& item,
                                                  const OutfitsUpgradesConfig& upgrades, Texts& texts,
                                                  bool isGuestStars) {
    SetAllProfit(allProfitLabel, item, upgrades);
    Lines lines;
    for (const auto& buff : item.Config.Buffs) {
        if (IsAllProfit(*buff)) continue;
        // Lines of a single piece aren't merged: two buffs with the same description take two
        // labels.
        lines.emplace_back(isGuestStars ? buff->DescriptionOfGuestStar() : buff->Description(),
                           GetPercentage(item, *buff, upgrades));
    }
    ShowLines(labels, lines, texts);
}

void BuffsDescriptionSetter::SetBuffsDescriptions(const Labels& labels, Label& allProfitLabel,
                                                  const OutfitItemConfig& piece, const OutfitsUpgradesConfig& upgrades,
                                                  Texts& texts) {
    // The piece is wrapped in a temporary item, which lives until the call returns; its starting
    // level decides the percents.
    SetBuffsDescriptions(labels, allProfitLabel, OutfitItem(piece), upgrades, texts);
}

void BuffsDescriptionSetter::SetBuffsDescriptions(const Labels& labels, Label& allProfitLabel, const Items& items,
                                                  const OutfitsConfig& config, Texts& texts) {
    Lines lines;
    // The set's bonus may have a fraction and is rounded before the whole percents of the pieces
    // are added: 10.4 with pieces of 5 and 7 gives 22. A half goes to the even neighbour by
    // default, so 12.5 becomes 12.
    int allProfit = static_cast<int>(std::nearbyint(config.GetPercentsByCompletedSet(items)));
    for (const auto& item : items) {
        allProfit += GetAllProfit(*item, config.UpgradesConfig());
        for (const auto& buff : item->Config.Buffs) {
            if (IsAllProfit(*buff)) continue;
            // The description is the key: pieces giving 3 and 4 under the same one share a line of
            // 7. New ones go to the end, so lines keep the order in which they were first met. The
            // insertion may move the vector's contents, hence the iterator is taken from its
            // result.
            auto line = std::ranges::find(lines, buff->Description(), &Lines::value_type::first);
            if (line == lines.end()) line = lines.insert(line, {buff->Description(), 0});
            line->second += GetPercentage(*item, *buff, config.UpgradesConfig());
        }
    }
    allProfitLabel.SetText(texts.Get("+{0} All Profit", allProfit));
    ShowLines(labels, lines, texts);
}

void BuffsDescriptionSetter::SetAllProfit(Label& allProfitLabel, const OutfitItem& item,
                                          const OutfitsUpgradesConfig& upgrades) {
    allProfitLabel.SetText(Plus(static_cast<float>(GetAllProfit(item, upgrades))));
}

void BuffsDescriptionSetter::SetAllProfit(Label& allProfitLabel, const Items& items, const OutfitsConfig& config) {
    allProfitLabel.SetText(Plus(GetAllProfitPercent(items, config)));
}

float BuffsDescriptionSetter::GetAllProfitPercent(const Items& items, const OutfitsConfig& config) {
    // The fraction of the set's bonus is kept here: 10.4 with pieces of 5 and 7 gives 22.4.
    float sum = config.GetPercentsByCompletedSet(items);
    for (const auto& item : items) sum += static_cast<float>(GetAllProfit(*item, config.UpgradesConfig()));
    return sum;
}
