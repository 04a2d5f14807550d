#include "progression/quests/QuestDescriptionProvider.h"

#include "engine/content/ContentKind.h"
#include "progression/quests/Quest.h"

using DescriptionsByKind = std::map<std::string, QuestDescriptionConfig>;

static void CheckDescriptions(ContentCheck& check, const std::string& name) {
    DescriptionsByKind all;
    check.templates.ReadInto(all, name);
    const std::string file = check.templates.FileOf(name).string();
    for (const auto& [kind, make] : EntryKinds<Quest>()) {
        const auto described = all.find(kind);
        if (described == all.end())
            check.Add(file + ": nothing describes a " + kind);
        else if (!described->second._button && !described->second._isInPark)
            check.Add(file + ": a " + kind + " needs a _button to which it leads, or _isInPark");
    }
}
static const DocumentKind descriptionsKind("config/QuestDescriptions", &CheckDescriptions);

QuestDescriptionProvider::QuestDescriptionProvider(Templates& templates, Texts& allTexts, const std::string& document)
    : texts(allTexts) {
    templates.ReadInto(_allConfigs, document);
}

const QuestDescriptionConfig& QuestDescriptionProvider::GetConfig(const Quest& quest) const {
    return _allConfigs.at(quest.Name());
}
