#pragma once
#include "park/announcing/AnnounceIcon.h"

// The picture on the button of a live event, which comes flying each time that the event begins:
//
//     struct ChallengeAnnounceIcon : EventAnnounceIcon<MChallengeEvent> {};
//     BOOST_DESCRIBE_STRUCT(ChallengeAnnounceIcon, (AnnounceIcon), ())
template <class Event>
class EventAnnounceIcon : public AnnounceIcon {
public:
    using Super = AnnounceIcon;
    IAnnounceIconSource* GetSource() const override {
        return _needs->event.IsAnnounced() ? &_needs->event.Announcer() : nullptr;
    }

private:
    friend Container;
    struct Needs {
        Event& event;
    };
    Given<Needs> _needs;
};
