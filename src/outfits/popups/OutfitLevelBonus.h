#pragma once

class MRemoteConfig;
class PrefsManager;

enum class ExtraLevelType { None = 0, Button = 1, Popup = 2 };

// What an ad can add to an upgrade, as the remote switches say: twice the levels by a button beside it, or the same
// pieces once more by a popup after every so many.
class OutfitLevelBonus {
public:
    OutfitLevelBonus(const MRemoteConfig& remotes, PrefsManager& prefs);

    ExtraLevelType Type() const { return _type; }
    bool CountUpgrade() const; // true when the popup is due after it

private:
    PrefsManager& _prefs;
    ExtraLevelType _type = ExtraLevelType::None;
    int _frequency = 3;
};
