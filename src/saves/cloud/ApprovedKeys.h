#pragma once
#include <string>
#include <vector>

class GameConfig;

// All keys that travel with the copy in the cloud: those of PrefKeys, and those made from names and configurations. A
// feature whose own content makes keys (quests, promo codes, cards, buttons) adds them to the list of their type.
struct ApprovedKeys {
    explicit ApprovedKeys(const GameConfig& gameConfig);

    std::vector<std::string> IntKeys, FloatKeys, StringKeys, DoubleKeys;
    std::vector<std::string> All() const; // for PrefsManager::SetApprovedKeys
};
