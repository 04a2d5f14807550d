#pragma once
#include <string>
#include <vector>

class GameConfig;
class Object;

// All keys that travel with the copy in the cloud: those of PrefKeys, those made from names and configurations, and
// those of everything in the park that makes its own.
struct ApprovedKeys {
    ApprovedKeys(const GameConfig& gameConfig, const Object& parkRoot);

    std::vector<std::string> IntKeys, FloatKeys, StringKeys, DoubleKeys;
    std::vector<std::string> All() const; // for PrefsManager::SetApprovedKeys
};

// A component whose content makes keys: quests, promo codes, buttons.
struct IMakesKeys {
    virtual ~IMakesKeys() = default;
    virtual void AddKeysTo(ApprovedKeys& keys) const = 0; // to the list of their type
};
