#pragma once
#include <boost/describe.hpp>
#include <string>
#include <vector>

#include "engine/content/Names.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"

class INotificationService;
class Random;
class SaveStore;
class Texts;

struct Notification {
    Term Header, Body;
};
BOOST_DESCRIBE_STRUCT(Notification, (), (Header, Body))

// Reminds the player by a push notification once a day. Each start puts it off to the next such hour, with another
// text.
class MobileNotification : public Component {
public:
    int localTimeInHours = 19; // by the player's clock
    bool isCyclic = true;      // also on the days after
    std::string ANDROID_PREFS_KEY = "MobileNotificationId";
    std::vector<Notification> Texts;
    std::string IosIdentifier = "reminders", AndroidIdentifier = "reminders";
    Term AndroidNotificationChannelName, AndroidNotificationChannelDescription;

    static Instant NextAt(const Clock& clock, int hour); // today, or tomorrow once that has begun

    void Enable() override;
    void ScheduleNotification();
    void CancelNotification();

private:
    friend Container;
    struct Needs {
        INotificationService& iNotificationService;
        const Clock& clock;
        Random& random;
        SaveStore& saveStore; // what waits, waits on this device
        ::Texts& texts;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(MobileNotification, (),
                      (localTimeInHours, isCyclic, ANDROID_PREFS_KEY, Texts, IosIdentifier, AndroidIdentifier,
                       AndroidNotificationChannelName, AndroidNotificationChannelDescription))
