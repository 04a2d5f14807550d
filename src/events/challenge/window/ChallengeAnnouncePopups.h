/*
 * Two announcement windows that differ from their bases only in the window type they report: the
 * starting one builds on ActiveAnnouncePopup, the ending one directly on AnnouncePopup.
 */
#pragma once
#include "events/announcing/ActiveAnnouncePopup.h"

// The challenge has begun.
class ChallengeActiveAnnouncePopup : public ActiveAnnouncePopup {
public:
    using Super = ActiveAnnouncePopup;
    WindowType _windowType() const override { return {"ChallengeActiveAnnouncePopup"}; }
};
BOOST_DESCRIBE_STRUCT(ChallengeActiveAnnouncePopup, (ActiveAnnouncePopup), ())

// It is over.
class ChallengeEndAnnouncePopup : public AnnouncePopup {
public:
    using Super = AnnouncePopup;
    WindowType _windowType() const override { return {"ChallengeEndAnnouncePopup"}; }
};
BOOST_DESCRIBE_STRUCT(ChallengeEndAnnouncePopup, (), ())
