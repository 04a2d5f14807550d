/*
 * Three windows of the ice-cream event, for when it is coming, open and over, each built on the
 * announcement base for that moment. The open and closed ones override a method of their base to
 * choose their words, and reach the event and the texts through Needs. The coming one only states
 * its window type and its entry in the queue.
 */
#pragma once
#include "events/announcing/ActiveAnnouncePopup.h"
#include "events/announcing/ComingSoonPopup.h"
#include "events/announcing/EndAnnouncePopup.h"

// Forward declarations are enough here, since Needs holds only references to these.
class MHybridEvent;
class Texts;

// The ice-cream stand has opened.
class HEActiveAnnouncePopup : public ActiveAnnouncePopup {
public:
    using Super = ActiveAnnouncePopup;
    WindowType _windowType() const override { return {"HybridActiveAnnouncePopup"}; }

private:
    void ShowWords(Label& words) const override;

    // Needs and _needs are private, so Container has to be a friend to reach them.
    friend Container;
    struct Needs {
        MHybridEvent& mHybridEvent;
        Texts& texts;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(HEActiveAnnouncePopup, (ActiveAnnouncePopup), ())

// It is closed.
class HEEndAnnouncePopup : public EndAnnouncePopup {
public:
    using Super = EndAnnouncePopup;
    WindowType _windowType() const override { return {"HybridEndAnnouncePopup"}; }

private:
    void OnOpened() override;

    friend Container;
    struct Needs {
        MHybridEvent& mHybridEvent;
        Texts& texts;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(HEEndAnnouncePopup, (EndAnnouncePopup), ())

// It opens soon.
class HEComingSoonPopup : public ComingSoonPopup {
public:
    using Super = ComingSoonPopup;
    WindowType _windowType() const override { return {"HybridEventComingSoonPopup"}; }
    std::optional<QueuedEventType> QueuedAs() const override { return {{"HybridEventComingSoonPopup", 10}}; }
};
BOOST_DESCRIBE_STRUCT(HEComingSoonPopup, (ComingSoonPopup), ())
