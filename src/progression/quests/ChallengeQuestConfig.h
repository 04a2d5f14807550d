#pragma once
#include <boost/describe.hpp>

#include "progression/quests/MQuest.h"

// The quests of an event that takes place again and again, such as the challenge: several lists, one of them current.
struct ChallengeQuestConfig {
    std::vector<QuestList> _allQuests;
    int _eventIndex = 0; // the place of the current list, from 0

    QuestList& CurrentQuests() { return _allQuests.at(static_cast<std::size_t>(_eventIndex)); }
    void CheckSettings(const ContentCheck&) const {
        if (_eventIndex < 0 || _eventIndex >= static_cast<int>(_allQuests.size()))
            throw ContentError("/_eventIndex", "there is no such list of quests");
    }
};
BOOST_DESCRIBE_STRUCT(ChallengeQuestConfig, (), (_allQuests, _eventIndex))
