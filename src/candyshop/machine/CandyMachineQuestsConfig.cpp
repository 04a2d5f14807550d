/*
 * Loads the stages of the machine and indexes their quests by id. The ordinary and the super game
 * go through the same walk, so they share one set of ids. The check of the settings makes sure
 * that one stage number fits all four lists. The document's own check simply builds a whole config
 * from it.
 */
#include "candyshop/machine/CandyMachineQuestsConfig.h"

#include <set>

#include "engine/content/Services.h"
#include "engine/content/Templates.h"

static const DocumentKind candyMachineKind("config/candyshop/Machine", [](ContentCheck& check, const std::string&) {
    const CandyMachineQuestsConfig all(check.templates);
});
static const ServiceKind<CandyMachineQuestsConfig> candyMachineQuestsConfigKind;

static void ForEachQuest(const CandyMachineQuestsConfig& config, const auto& see) {
    for (const auto* stages : {&config._stages, &config._superGameStages})
        for (const auto& stage : *stages)
            for (const auto& sequence : stage.Sequences)
                for (const auto& quest : sequence.Quests) see(quest);
}

CandyMachineQuestsConfig::CandyMachineQuestsConfig(Templates& templates) {
    templates.ReadInto(*this, "config/candyshop/Machine");
    // The index points into the stage lists, so they must not be changed after this. A repeated id
    // would keep its first quest here.
    ForEachQuest(*this, [this](const Quest& quest) { _allQuests.emplace(quest._id, &quest); });
}

void CandyMachineQuestsConfig::CheckSettings(const ContentCheck&) const {
    // The four lists are read by the same stage number, so a shorter one would leave a stage
    // without its part.
    const std::size_t count = _stages.size();
    if (count == 0 || _superGameStages.size() != count || _layoutConfigs.size() != count ||
        _superLayoutConfigs.size() != count)
        throw ContentError("/_stages", "each stage needs its layout, its super game and the layout of that");
    for (const auto* stages : {&_stages, &_superGameStages})
        for (const Stage& stage : *stages)
            if (stage.Sequences.size() != SequencesAStage)
                throw ContentError("/_stages", "a stage asks for three things at once");
    // Gathered anew, because _allQuests drops repeats silently and could not show them.
    std::set<std::string> ids;
    ForEachQuest(*this, [&](const Quest& quest) {
        if (!ids.insert(quest._id).second) throw ContentError("/_stages", "two quests have the id " + quest._id);
    });
    if (_rewardCoefficients.InvestorDivideBy == 0 || _superRewardCoefficients.InvestorDivideBy == 0)
        throw ContentError("/_rewardCoefficients", "InvestorDivideBy can't be 0");
}
