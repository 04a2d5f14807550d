#pragma once
#include <boost/describe.hpp>
#include <memory>

#include "engine/frame/Task.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "platform/cloud/CloudRecord.h"
#include "ui/queue/IQueuedEvent.h"

class CloudBootstrapPart;
class Clock;
class GameConfig;
class GameStartEventController;
class GameStats;
class MGame;
class MNonConsumables;
class MSceneLoader;
class MUI;
class OrderPromises;
class PrefsManager;
class Purchases;
class QueuedEventsController;
class SaveStore;
class UnsentPurchases;
struct ApprovedKeys;
struct RewardEvents;

// The park's side of cloud saves. Sends the saves there, and compares the two once after a login: when they come from
// different devices, the player chooses which to go on with. To others it offers the login.
class CloudMainPart : public Component, public IQueuedEventsHolder {
public:
    void Wake() override;
    void OnDestroy() override;

    void LaunchPopupEvent(); // unless it already waits for its turn
    void Push();             // the saves as they are now
    void ClearIosCloud();    // for developers: an empty copy, and none after it

private:
    class CloudSavePopupEvent;
    class CloudSelectPopupEvent;
    class CloudTroublePopupEvent;
    struct CloudSelectEventData {
        std::string Date; // when it was written, as in saves
        int LevelNumber = 0;
        CloudRecord CloudData = {};
    };

    void Follow();
    void TellOfFailedLogin();
    void OfferLoginInSecondPark();
    Task<> OfferLoginSoon();
    Task<> PushNowAndThen();
    Task<> CompareSoon(CloudRecord copy);
    void OnDataSync(const CloudRecord& copy);
    void LetChoose(const CloudRecord& copy);
    bool CanChoose(const CloudRecord& copy);
    void SetAside(const CloudRecord& copy, const char* why);
    bool IsFromElsewhere(const CloudRecord& copy) const;
    void FlushKeys();
    bool IsAnswered(const CloudRecord& copy) const;
    void SaveAnswer(const CloudRecord& copy);
    void KeepKeys(const CloudRecord& copy);
    void TakeCloudKeys(CloudRecord copy);
    void ReloadMain();

    friend Container;
    struct Needs {
        CloudBootstrapPart& cloudBootstrapPart;
        PrefsManager& prefsManager;
        SaveStore& saveStore; // for what belongs to the device
        GameStats& gameStats;
        const GameConfig& gameConfig;
        const MGame& mGame;
        MUI& mUI;
        QueuedEventsController& queuedEventsController;
        GameStartEventController& gameStartEventController;
        MSceneLoader& mSceneLoader;
        const RewardEvents& rewardEvents;
        const Purchases& purchases;
        MNonConsumables& mNonConsumables;
        const OrderPromises& orderPromises;
        UnsentPurchases& unsentPurchases;
        const Clock& clock;
    };
    Given<Needs> _needs;
    std::unique_ptr<ApprovedKeys> _keys;
    std::weak_ptr<CloudSavePopupEvent> _offer; // that waits or shows
    bool _isAsking = false;                    // which copy to go on with
    bool _synced = false;                      // since the last regular moment
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(CloudMainPart, (), ())
