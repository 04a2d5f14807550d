#pragma once
#include <memory>
#include <string>
#include <vector>

#include "progression/quests/Quest.h"
#include "progression/quests/QuestDescriptionProvider.h"

class PrefsManager;

using QuestList = std::vector<std::unique_ptr<Quest>>; // a document of assets/config/quests/

// Runs a list of quests: starts those that aren't done, and saves each whenever it gets on.
class MQuest {
public:
    // The key says that they were saved at all; the document, how they are described.
    MQuest(Container& park, std::string mainQuestsKey, QuestList quests, const std::string& descriptions);

    const QuestList& CurrentQuests() const { return _quests; }

    void Enable();
    void Disable();
    void StartDelayedQuest(Quest& quest); // one that counts only while the player can see it
    void ClearSaves();                    // the next start begins each anew

private:
    void Load();
    SerializedQuestData LoadSingle(const Quest& quest) const;
    void SaveSingle(const Quest& quest) const;
    void SaveProgress(const Quest& quest) const;

    PrefsManager& _prefs;
    std::string _mainQuestsKey;
    QuestDescriptionProvider _descriptionProvider;
    QuestList _quests;
    Subscriptions _autoSaving;
};
