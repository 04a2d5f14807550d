#pragma once
#include <boost/describe.hpp>
#include <map>
#include <string>

#include "engine/content/Names.h"
#include "engine/content/Templates.h"
#include "engine/widgets/drawing/Icon.h"

class Quest;
class Texts;

// What the player reads and sees of a kind of quest.
struct QuestDescriptionConfig {
    Term _description;   // {0} is the amount, or the station
    PictureName _sprite; // quests for a station show that
};
BOOST_DESCRIBE_STRUCT(QuestDescriptionConfig, (), (_description, _sprite))

// Describes quests, each by its kind, as a document says; the kinds that it leaves out, as config/QuestDescriptions
// does.
class QuestDescriptionProvider {
public:
    QuestDescriptionProvider(Templates& templates, Texts& allTexts, const std::string& document);

    Texts& texts;
    const QuestDescriptionConfig& GetConfig(const Quest& quest) const;

private:
    std::map<std::string, QuestDescriptionConfig> _allConfigs; // by the quest's class
};
