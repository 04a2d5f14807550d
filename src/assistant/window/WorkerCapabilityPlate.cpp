/*
 * Fills one line of a candidate's capabilities, with the percentage apart from its description and
 * both in the colour of the rarity.
 */
#include "assistant/window/WorkerCapabilityPlate.h"

#include <boost/algorithm/string/erase.hpp>
#include <boost/algorithm/string/trim.hpp>
#include <boost/algorithm/string/trim_all.hpp>

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "outfits/items/OutfitsConfig.h"

static const ContentKind<WorkerCapabilityPlate> workerCapabilityPlateKind;

void WorkerCapabilityPlate::SetBuff(const OutfitBuff& buff, OutfitRarity rarity, int totalPercent) const {
    static constexpr float Paleness = 0.88f;
    const Color color = _needs->outfitsConfig.GetColorByRarity(rarity);
    // Nearly white: a channel of 0.5 becomes 0.5 * 0.12 + 0.88 = 0.94.
    _back->_color = glm::mix(color, Color(1), Paleness);
    _description->_color = _percentage->_color = color;
    _percentage->SetText("+" + std::to_string(totalPercent) + "%");
    std::string what = _needs->texts.Get(buff.DescriptionOfGuestStar());
    // the number has its own place
    for (const char* number : {"{0}", "+", "%"}) boost::erase_all(what, number);
    boost::trim_all(what);
    // What stood before the number may end in a colon: "Tips: +{0}%" has become "Tips:" and is now
    // "Tips".
    boost::trim_right_if(what, boost::is_any_of(" :"));
    _description->SetText(what);
}
