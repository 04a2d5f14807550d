#pragma once
#include <string>

class PrefsManager;

// Counts the candy events that the player has seen, and the super games of their machine, for reports.
struct CandyEventCounter {
    PrefsManager& prefs;

    void UpdateEventCounter(const std::string& eventStartDate) const; // once for each event
    void AddSuperGame() const;
};
