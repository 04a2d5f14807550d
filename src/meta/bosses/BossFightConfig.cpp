/*
 * Reads the bosses and their rewards from one document and hands them out by runner level, each
 * list wrapping round by its own length. The constructor also notes where the first InvestCoins
 * reward stands, so PaysInvestCoins has only positions to compare. CheckSettings refuses contents
 * that the getters could not work with, such as an empty list.
 */
#include "meta/bosses/BossFightConfig.h"

#include <algorithm>

#include "engine/content/Services.h"
#include "engine/content/Templates.h"
#include "rewards/meta/MetaRewards.h"

static const ServiceKind<BossFightConfig> bossFightConfigKind;
// Checks the document by building a whole config from it; the object itself isn't kept.
static const DocumentKind bossFightDocumentKind("config/BossFight", [](ContentCheck& check, const std::string&) {
    const BossFightConfig all(check.templates);
});

BossFightConfig::BossFightConfig(Templates& templates) {
    templates.ReadInto(*this, "config/BossFight");
    const auto paysCoins = [](const auto& reward) { return dynamic_cast<const InvestCoinReward*>(reward.get()); };
    // Without such a reward this becomes the size of the list, which no remainder reaches, so
    // PaysInvestCoins stays false.
    _investorRewardIndex = static_cast<std::size_t>(std::ranges::find_if(_rewards, paysCoins) - _rewards.begin());
}

const BigFish& BossFightConfig::GetBoss(int runnerLevel) const {
    return _bosses[static_cast<std::size_t>(runnerLevel) % _bosses.size()];
}

const BigFishLines& BossFightConfig::GetLines(int runnerLevel) const {
    const std::vector<BigFishLines>& lines = GetBoss(runnerLevel)._lines;
    const std::size_t met = static_cast<std::size_t>(runnerLevel) / _bosses.size();
    // With 3 bosses of 3 sets each, runner levels 1, 4, 7 and 10 give met 0 to 3 and sets 0, 1, 2,
    // 1: the introduction isn't repeated. A single set would make the divisor 0 at the second
    // meeting.
    return lines[met == 0 ? 0 : 1 + (met - 1) % (lines.size() - 1)];
}

const Reward& BossFightConfig::GetReward(int runnerLevel) const {
    return *_rewards[static_cast<std::size_t>(runnerLevel) % _rewards.size()];
}

std::string BossFightConfig::TermOf(const Reward& won) { return "Won" + won.Preview(); }

bool BossFightConfig::PaysInvestCoins(int runnerLevel) const {
    return static_cast<std::size_t>(runnerLevel) % _rewards.size() == _investorRewardIndex;
}

void BossFightConfig::CheckSettings(const ContentCheck& check) const {
    if (_bosses.empty()) throw ContentError("/_bosses", "nobody waits at the end of the street");
    if (std::ranges::any_of(_bosses, [](const BigFish& boss) { return boss._lines.size() < 2; }))
        throw ContentError("/_bosses", "each needs words for strangers and for friends");
    // A null first entry fails here too, since dynamic_cast of a null pointer gives null.
    if (_rewards.empty() || !dynamic_cast<const BusinessBooksReward*>(_rewards.front().get()))
        throw ContentError("/_rewards", "the first boss gives books: the lesson after it spends one");
    for (std::size_t i = 0; i < _rewards.size(); ++i)
        if (_rewards[i] && !check.hasText(TermOf(*_rewards[i])))
            throw ContentError("/_rewards/" + std::to_string(i), "there is no text '" + TermOf(*_rewards[i]) + "'");
}
