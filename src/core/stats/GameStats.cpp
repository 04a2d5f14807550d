/*
 * Keeps the player's values in step with PrefsManager. Level and session numbers go straight to it
 * on each call, while coins, books and dust live in Reactives whose subscriptions write each
 * change. Gems and tickets are left to their providers. Initialize has to run before the three
 * Reactives are changed: until then nothing saves them, and its load replaces what they hold.
 */
#include "core/stats/GameStats.h"

#include "core/script/Answers.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"

static const AnswerOf<GameStats> gemsAnswer("gems", [](const GameStats& stats) { return stats.HardBalance().Get(); });
static const AnswerOf<GameStats> ticketsAnswer("tickets",
                                               [](const GameStats& stats) { return stats.TicketsBalance().Get(); });

GameStats::GameStats(PrefsManager& prefs) : _prefs(prefs), _gems(prefs), _tickets(prefs) {}

int GameStats::LevelNumber() const { return _prefs.GetInt(PrefKeys::LevelNumber); }
void GameStats::SetLevelNumber(int number) { _prefs.SetInt(PrefKeys::LevelNumber, number); }
int GameStats::SessionNumber() const { return _prefs.GetInt(PrefKeys::SessionNumber); }
void GameStats::SetSessionNumber(int number) { _prefs.SetInt(PrefKeys::SessionNumber, number); }

LevelCompletionData GameStats::GetLevelCompletionData() const {
    // Starts from the defaults, so what LoadRecord leaves alone keeps them, such as the largest
    // float as the shortest stage time.
    LevelCompletionData data;
    LoadRecord(_prefs, PrefKeys::LevelCompletionData, data);
    return data;
}
void GameStats::SetLevelCompletionData(const LevelCompletionData& data) {
    SaveRecord(_prefs, PrefKeys::LevelCompletionData, data);
}

void GameStats::Initialize() {
    // Without this a second Initialize, as from ReloadValues, would leave two subscriptions
    // writing each change.
    _saving.Clear();
    InvestCoins.Set(_prefs.GetDouble(PrefKeys::InvestCoins));
    BusinessBooks.Set(_prefs.GetInt(PrefKeys::BusinessBooks));
    GoldenDust.Set(_prefs.GetInt(PrefKeys::GoldenDust));
    const PrefsManager::Batch together(_prefs);
    _saving.Add(InvestCoins.Subscribe([this](double coins) { _prefs.SetDouble(PrefKeys::InvestCoins, coins); }));
    _saving.Add(BusinessBooks.Subscribe([this](int books) { _prefs.SetInt(PrefKeys::BusinessBooks, books); }));
    _saving.Add(GoldenDust.Subscribe([this](int dust) { _prefs.SetInt(PrefKeys::GoldenDust, dust); }));
}

void GameStats::ReloadValues() {
    Initialize();
    _gems.LoadData();
    _tickets.LoadData();
}

void GameStats::RegisterHardTransaction(int amount) {
    _gems.Change(amount);
    // Read after Change, so listeners get the resulting balance and not the amount.
    HardBalanceTransaction.Raise(_gems.HardBalance().Get());
}
