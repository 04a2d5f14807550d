/*
 * Ties a list of quests to their saved records. The constructor prepares the quests and drops
 * those not meant for this park; Enable loads the records, writes them back, subscribes to changes
 * and then starts the quests, so that anything gained on starting is saved too. From there the
 * quests' own signals drive the saving until Disable. The content check at the top works on
 * documents alone and keeps the record keys unique.
 */
#include "progression/quests/MQuest.h"

#include <set>

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Container.h"
#include "progression/quests/ChallengeQuestConfig.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"

// One list of quests, or several.
struct QuestDocument {
    QuestList quests;
    ChallengeQuestConfig lists;

    std::map<std::string, const QuestList*> All() const { // by the path in the document
        std::map<std::string, const QuestList*> all{{"", &quests}};
        for (std::size_t i = 0; i < lists._allQuests.size(); ++i)
            all["/_allQuests/" + std::to_string(i)] = &lists._allQuests[i];
        return all;
    }
};
static void Read(const json::value& value, QuestDocument& out, Reading& reading, const Place& at) {
    // An array is one plain list; anything else is read as the config with several lists.
    value.is_array() ? Read(value, out.quests, reading, at) : Read(value, out.lists, reading, at);
}

// Two quests with one key would share their progress.
static void CheckQuests(ContentCheck& check, const std::string& name) {
    std::set<std::string> taken;
    for (const std::string& document : check.templates.NamesIn("config/quests")) {
        QuestDocument read;
        check.templates.ReadInto(read, document);
        for (const auto& [list, quests] : read.All())
            for (std::size_t i = 0; i < quests->size(); ++i) {
                const auto& quest = (*quests)[i];
                // The key is inserted before the document is compared, so keys of other documents
                // count as taken. If two documents share a key, only the one that comes later in
                // the order of names reports it, when its own turn to be checked comes.
                if (!quest || taken.insert(quest->_prefsKey).second || document != name) continue;
                const std::string path = list + "/" + std::to_string(i) + "/_prefsKey";
                check.Add(check.templates.PlaceOf(name, path), path, "another quest has '" + quest->_prefsKey + "'");
            }
    }
}
static const DocumentKind questsKind("config/quests", &CheckQuests);

MQuest::MQuest(Container& park, std::string mainQuestsKey, QuestList quests, const std::string& descriptions)
    : _prefs(park.Get<PrefsManager>()),
      _mainQuestsKey(std::move(mainQuestsKey)),
      _descriptionProvider(park.Get<Templates>(), park.Get<Texts>(), descriptions),
      _quests(std::move(quests)) {
    // Each quest keeps a pointer to _descriptionProvider, so this object must stay where it was
    // built. Filtering comes second, so IsForThisPark can use what Construct injected.
    for (const auto& quest : _quests) quest->Construct(park, _descriptionProvider);
    std::erase_if(_quests, [](const auto& quest) { return !quest->IsForThisPark(); });
}

void MQuest::Enable() {
    const PrefsManager::Batch together(_prefs);
    Load();
    for (const auto& quest : _quests) {
        SaveSingle(*quest);
        _autoSaving.Add(quest->Updated.Subscribe([this](Quest* changed) { SaveProgress(*changed); }));
        _autoSaving.Add(quest->RewardGot.Subscribe([this](Quest* changed) { SaveSingle(*changed); }));
    }
    // Set after Load, which reads it to tell a first start from a later one.
    _prefs.SetInt(_mainQuestsKey, 1);
    for (const auto& quest : _quests)
        if (!quest->IsCompleted() && !quest->StartsWhenVisible()) quest->StartQuest();
}

void MQuest::Disable() {
    for (const auto& quest : _quests) quest->StopQuest();
    _autoSaving.Clear();
}

void MQuest::Load() {
    const bool hasSave = _prefs.GetInt(_mainQuestsKey) == 1;
    for (const auto& quest : _quests) {
        // On a fresh start an old record must go, or the next LoadSingle would prefer it to the
        // new one.
        if (!hasSave && !quest->_oldFormatPrefKey.empty()) _prefs.DeleteKey(quest->_oldFormatPrefKey);
        quest->Init(hasSave ? LoadSingle(*quest) : SerializedQuestData{});
        // Nobody listens yet; what is credited here reaches the record through the SaveSingle in
        // Enable.
        if (quest->IsForAllParks()) quest->CheckForImpossibility();
    }
}

SerializedQuestData MQuest::LoadSingle(const Quest& quest) const {
    const std::string& old = quest._oldFormatPrefKey;
    // Moves the old record to the new key once, overwriting what is there; later loads find only
    // the new key.
    if (!old.empty() && _prefs.HasKey(old)) {
        _prefs.SetString(quest._prefsKey, _prefs.GetString(old));
        _prefs.DeleteKey(old);
    }
    SerializedQuestData saved;
    LoadRecord(_prefs, quest._prefsKey, saved);
    return saved;
}

void MQuest::SaveSingle(const Quest& quest) const { SaveRecord(_prefs, quest._prefsKey, quest.Progress()); }

// Guests are served several times a second: what a quest counts goes to disk with whatever is written next.
void MQuest::SaveProgress(const Quest& quest) const {
    // The completing step is written as a normal save rather than left for the next write.
    if (quest.IsCompleted()) return SaveSingle(quest);
    _prefs.SetStringWithNextWrite(quest._prefsKey, WriteRecord(quest.Progress()));
}

void MQuest::StartDelayedQuest(Quest& quest) {
    if (!quest.StartsWhenVisible() || quest.IsStarted() || quest.IsCompleted()) return;
    quest.StartQuest();
    quest.CheckForImpossibility();
}

// Only the marker goes. The records stay until the next Enable, which starts from empty data and
// overwrites them.
void MQuest::ClearSaves() { _prefs.DeleteKey(_mainQuestsKey); }
