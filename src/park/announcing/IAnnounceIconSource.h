#pragma once
#include <string_view>

#include "engine/reactive/Signal.h"
#include "ui/base/QueuedEventType.h"

// A feature whose button comes flying to the main screen when the feature is announced for the first time.
class IAnnounceIconSource {
public:
    virtual ~IAnnounceIconSource() = default;
    Signal<> OnFirstAnnounceStarted;   // from now on the button has no picture
    Signal<bool> OnFirstAnnounceEnded; // that comes flying: true as soon as the popup queue has time, false at once

    virtual std::string_view PrefIconShownKey() const = 0; // saved once it was announced
    virtual bool HasIconShown() const = 0;
    virtual void SaveFirstAnnounce() = 0;
    virtual void ClearFirstAnnounce() = 0; // it will be announced anew
};

// One whose picture may have to wait for its turn in the popup queue.
class IQueuedIconSource {
public:
    virtual ~IQueuedIconSource() = default;
    virtual QueuedEventType IconFliesAs() const = 0;
};
