/*
 * Checks the settings of the candy park's quests, and works out the stations each kind asks for
 * and the texts that describe it. A quest holds only a place in the building order, so the
 * sequence is passed in with each call. Reordering that sequence therefore changes what existing
 * quests ask for.
 */
#include "candyshop/quests/CandyShopQuest.h"

#include "core/texts/Texts.h"
#include "engine/content/Read.h"

static const EntryKind<CandyShopQuestBase, CandyShopUnlockQuest, CandyShopStationQuest, CandyShopCompletionQuest>
    candyShopQuestKinds;

void CandyShopQuestBase::CheckSettings(const ContentCheck&) const {
    if (_id.empty()) throw ContentError("/_id", "needs an id of its own");
    // The level comes from the quest's own kind. An unlock quest answers 1, so this can only fail
    // for the kinds that have _completionLevel.
    if (AskedLevel() < 1) throw ContentError("/_completionLevel", "must be above 0");
    // One sort of reward is enough; only a quest with none of the three is refused.
    if (_lootRewards.empty() && _achievementReward == AchievementTier::None && _miniGameRewards == 0)
        throw ContentError("/_lootRewards", "it pays nothing");
}

static std::string NameOf(Texts& texts, StationType station) {
    // The enumerator's name serves as the key of the text, so renaming a StationType also needs a
    // new key. A value without a name gives an empty key.
    return texts.Get(boost::describe::enum_to_string(station, ""));
}

StationSequence CandyShopUnlockQuest::AskedStations(const StationSequence& sequence) const {
    // Counted from 0: in a sequence of five, 4 is the last. A number outside it makes at() throw,
    // and so does a negative one, which the cast turns into a huge index.
    return {sequence.at(static_cast<std::size_t>(_stationNumber))};
}
std::string CandyShopUnlockQuest::Description(Texts& texts, const StationSequence& sequence) const {
    // The list from AskedStations has exactly one station here, so front() has something to read.
    return texts.Get("event_unlock_quest", NameOf(texts, AskedStations(sequence).front()));
}

StationSequence CandyShopStationQuest::AskedStations(const StationSequence& sequence) const {
    return {sequence.at(static_cast<std::size_t>(_stationNumber))};
}
std::string CandyShopStationQuest::Description(Texts& texts, const StationSequence& sequence) const {
    return texts.Get("event_upgrade_quest", NameOf(texts, AskedStations(sequence).front()), _completionLevel);
}
std::string CandyShopStationQuest::ShortDescription(Texts& texts, const StationSequence&) const {
    return texts.Get("event_upgrade_quest_short", _completionLevel);
}

StationSequence CandyShopCompletionQuest::AskedStations(const StationSequence& sequence) const {
    StationSequence all = sequence;
    // Reception is never asked for, though the sequence may list it. The others keep their order,
    // and the caller's sequence stays as it was because this is a copy.
    std::erase(all, StationType::Reception);
    return all;
}
std::string CandyShopCompletionQuest::Description(Texts& texts, const StationSequence&) const {
    return texts.Get("event_completion_quest", _completionLevel);
}
std::string CandyShopCompletionQuest::ShortDescription(Texts& texts, const StationSequence&) const {
    return texts.Get("event_completion_quest_short", _completionLevel);
}
