/*
 * Keeps the difficulty chosen for the event and which difficulties were completed, and saves after
 * each change. Construct loads this record or, when there is none to load, starts one with Normal
 * and Hard.
 */
#include "candyshop/difficulty/CandyShopDifficulty.h"

#include <spdlog/spdlog.h>

#include <algorithm>

#include "analytics/events/CandyShopEvents.h"
#include "engine/content/Services.h"

static const ServiceKind<CandyShopDifficulty> candyShopDifficultyKind;

void CandyShopDifficulty::Construct() {
    if (LoadDifficulty(_needs->prefsManager, _savedData)) return;
    _savedData = {.DifficultyData = {{Difficulty::Normal}, {Difficulty::Hard}}};
    SaveData();
}

void CandyShopDifficulty::SaveData() const { SaveDifficulty(_needs->prefsManager, _savedData); }

void CandyShopDifficulty::Forget() {
    if (CurrentDifficulty() == Difficulty::None) return;
    // Only the choice is dropped. The completed marks stay, so WasAnyCompleted gives the same
    // answer as before.
    _savedData.CurrentDifficulty = Difficulty::None;
    SaveData();
}

bool CandyShopDifficulty::WasAnyCompleted() const {
    return std::ranges::any_of(DifficultyData(), &CandyShopDifficultyData::_completed);
}

void CandyShopDifficulty::SetDifficulty(Difficulty difficulty) {
    _savedData.CurrentDifficulty = difficulty;
    _needs->candyShopEvents.OnCandyEventEnter(difficulty);
    SaveData();
}

void CandyShopDifficulty::SaveEventCompletion() {
    spdlog::info("save completion");
    if (CurrentDifficulty() == Difficulty::None) return;
    auto& all = _savedData.DifficultyData;
    auto own = std::ranges::find(all, CurrentDifficulty(), &CandyShopDifficultyData::_difficulty);
    // A record without an entry for this difficulty gets one: if it holds only Normal and Hard was
    // played, Hard is appended, and the iterator returned points to it.
    if (own == all.end()) own = all.insert(own, {CurrentDifficulty()});
    own->_completed = true;
    SaveData();
}
