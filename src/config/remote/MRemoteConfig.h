#pragma once
#include <limits>
#include <map>
#include <string>
#include <string_view>

#include "config/remote/RemoteKey.h"
#include "engine/reactive/Reactive.h"
#include "engine/scene/Container.h"
#include "saves/Records.h"

class IRemoteConfigService;
class PrefsManager;
class Templates;

struct RemoteEntry {
    RemoteValue value;
    double least = 0, most = std::numeric_limits<int>::max(); // of a number that the service sends
};

// Remote config: feature flags and values that tune features. Each has a built-in value, in assets/config/Remote.json,
// and the hosted service can replace it without a release. Features read the table when they are built.
class MRemoteConfig {
public:
    void BindDefault(); // once, before anything reads the table; fetched values follow when they are there

    // An unknown key is logged and reads as false, 0 or an empty text.
    bool GetBooleanValue(const RemoteKey<bool>& key) const;
    int GetIntValue(const RemoteKey<int>& key) const;
    double GetDoubleValue(const RemoteKey<double>& key) const;
    std::string GetStringValue(const RemoteKey<std::string>& key) const;
    std::string GetText(std::string_view key) const; // of a value of any type
    // A record that is kept as text and says by Fault() what is wrong with it: then the built-in one counts.
    template <class Record>
    Record GetRecord(const RemoteKey<std::string>& key) const;
    void OverrideBooleanValue(const RemoteKey<bool>& key, bool value); // for developers, until the game ends

    Reactive<bool> ConfigUpdated; // whether fetched values were applied
    Signal<> ValuesChanged;       // for whoever keeps a copy of a value

private:
    void UpdateConfig();
    void LogFault(std::string_view key, const std::string& fault) const;
    void Take(const std::string& key, const std::string& text, RemoteEntry& entry) const;
    template <class T>
    T Get(std::string_view key) const;

    friend Container;
    struct Needs {
        PrefsManager& prefsManager;
        IRemoteConfigService& iRemoteConfigService;
        Templates& templates;
    };
    Given<Needs> _needs;
    std::map<std::string, RemoteEntry, std::less<>> _data, _builtIn;
    Subscription _configLoaded;
};

template <class Record>
Record MRemoteConfig::GetRecord(const RemoteKey<std::string>& key) const {
    for (const auto* table : {&_data, &_builtIn}) {
        Record record;
        const std::string& text = std::get<std::string>(table->find(std::string_view(key))->second.value);
        const std::string fault = ReadRecord(key, text, record) ? record.Fault() : "it can't be read";
        if (fault.empty()) return record;
        LogFault(key, fault);
    }
    throw std::logic_error(std::string(key) + " is wrong in assets/config/Remote.json");
}
