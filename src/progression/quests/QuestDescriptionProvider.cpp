#include "progression/quests/QuestDescriptionProvider.h"

#include "engine/content/ContentKind.h"
#include "progression/quests/Quest.h"

using DescriptionsByKind = std::map<std::string, QuestDescriptionConfig>;

static constexpr const char* ForAll = "config/QuestDescriptions";

static void CheckDescriptions(ContentCheck& check, const std::string& name) {
    DescriptionsByKind all;
    check.templates.ReadInto(all, name);
    const std::string file = check.templates.FileOf(name).string();
    for (const auto& [kind, make] : EntryKinds<Quest>())
        if (!all.contains(kind)) check.Add(file + ": nothing describes a " + kind);
}
static const DocumentKind descriptionsKind(ForAll, &CheckDescriptions);
static const DocumentKind challengeKind("config/ChallengeDescriptions", &ReadAs<DescriptionsByKind>);

QuestDescriptionProvider::QuestDescriptionProvider(Templates& templates, Texts& allTexts, const std::string& document)
    : texts(allTexts) {
    templates.ReadInto(_allConfigs, document);
    DescriptionsByKind others;
    templates.ReadInto(others, ForAll);
    _allConfigs.merge(others);
}

const QuestDescriptionConfig& QuestDescriptionProvider::GetConfig(const Quest& quest) const {
    return _allConfigs.at(quest.Name());
}
