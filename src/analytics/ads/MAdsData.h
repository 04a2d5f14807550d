#pragma once
#include <string_view>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Given.h"

class Application;
class MRemoteConfig;
class PrefsManager;

// Numbers ads, for reports: by what they are watched for, as AdViewType names it, and all that were paid for.
class MAdsData {
public:
    int AbTestNumber() const { return _abTestNumber; } // the group of players that is tried something on

    int GetAdNumber(std::string_view type) const;
    void IncreaseAdNumber(std::string_view type, bool add) const; // or takes one away
    int IncreaseImpressionNumber() { return ++_impressions; }
    void SaveData() const; // the impressions; the others are saved at once
    void LoadData();       // them again: a copy from the cloud has taken the place of the saves

    void Construct(Application& application, MRemoteConfig& mRemoteConfig);
    static constexpr auto Inject = &MAdsData::Construct;

private:
    friend Container;
    struct Needs {
        PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
    int _abTestNumber = 0, _impressions = 0;
    Subscriptions _lifetime;
};
