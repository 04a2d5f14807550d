/*
 * Introduces the challenge once, outside the tutorial queue. Introduce waits for the active state
 * and for the announcing icon, puts an arrow on the event button and shows a first bubble. When
 * the popup closes, SpeakAfterLook adds the second one.
 */
#include "tutorials/events/ChallengeEventTutorial.h"

#include "core/texts/Texts.h"
#include "events/challenge/MChallengeEvent.h"
#include "events/challenge/window/ChallengeEventPopup.h"
#include "events/challenge/window/ChallengeEventUIMediator.h"
#include "events/screen/OpenEventButton.h"
#include "park/announcing/AnnounceIcon.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "tutorials/TutorialKind.h"
#include "tutorials/park/STutorial.h"

static const TutorialKind<ChallengeEventTutorial> challengeEventTutorialKind;

static const PrefKey<int> ChallengeTutorEnded{"pref_challenge_event_tutor_ended"};

bool ChallengeEventTutorial::IsNotEnded() const {
    return _needs->mChallengeEvent.IsSwitchedOn() && !_needs->prefsManager.HasKey(ChallengeTutorEnded);
}

void ChallengeEventTutorial::Subscribe() { Run("introduce the challenge", Introduce()); }

bool ChallengeEventTutorial::IsActive() const {
    return _needs->mChallengeEvent.Timer().CurrentEventState().Get() == ChallengeEventState::Active;
}

Task<> ChallengeEventTutorial::Introduce() {
    co_await Frames{5};
    co_await Until{[this] { return IsActive(); }};
    co_await Frames{3};
    // Written before the wait for the icon, so a player who leaves during that wait does not get
    // the introduction again.
    _needs->prefsManager.SetInt(ChallengeTutorEnded, 1);
    OpenEventButton& button = _needs->challengeEventUIMediator.Button();
    const auto* icon = button.Owner().FindBelow<AnnounceIcon>();
    // The icon sits below the button in the tree; the arrow waits until it is no longer away.
    if (icon->IsAway()) co_await Until{[icon] { return !icon->IsAway(); }};

    button.ShowArrow();
    Disposable.Add(button.Clicked().SubscribeOnce([&button] { button.HideArrow(); }));
    Say("tutor_challenge_first");
    // Subscribed once, so later closings of the popup bring no further bubble.
    Disposable.Add(_needs->challengeEventUIMediator.Popup().Closing.SubscribeOnce(
        [this] { Run("speak of the challenge", SpeakAfterLook()); }));
}

Task<> ChallengeEventTutorial::SpeakAfterLook() {
    co_await Seconds{0.6};
    Say("tutor_challenge_second");
}

// Bubbles exist only on STutorial. With another kind of main tutorial the cast gives null and
// nothing is said, while the arrow still works.
void ChallengeEventTutorial::Say(const char* term) const {
    static constexpr double Long = 2.75; // seconds
    if (auto* park = dynamic_cast<STutorial*>(&_mainTutorial)) park->ShowDialogueBubble(_needs->texts.Get(term), Long);
}
