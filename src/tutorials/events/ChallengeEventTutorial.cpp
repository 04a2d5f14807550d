#include "tutorials/events/ChallengeEventTutorial.h"

#include "core/texts/Texts.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Rect.h"
#include "events/challenge/MChallengeEvent.h"
#include "events/challenge/window/ChallengeEventPopup.h"
#include "events/challenge/window/ChallengeEventUIMediator.h"
#include "events/screen/OpenEventButton.h"
#include "park/announcing/AnnounceIcon.h"
#include "park/screen/GameScreen.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "start/greetings/GameEventAnnouncer.h"
#include "tutorials/TutorialKind.h"
#include "tutorials/park/STutorial.h"
#include "ui/base/MUI.h"
#include "ui/elements/UIArrow.h"

static const TutorialKind<ChallengeEventTutorial> challengeEventTutorialKind;

static const PrefKey<int> ChallengeTutorEnded{"pref_challenge_event_tutor_ended"};

void ChallengeEventTutorial::Construct() { _gameScreen = _needs->mUI.GetWindow<GameScreen>(); }

bool ChallengeEventTutorial::IsNotEnded() const {
    return _needs->mChallengeEvent.IsSwitchedOn() && !_needs->prefsManager.HasKey(ChallengeTutorEnded);
}

void ChallengeEventTutorial::Subscribe() {
    Disposable.Add(First(
        _needs->mChallengeEvent.Timer().CurrentEventState(),
        [](ChallengeEventState state) { return state == ChallengeEventState::Active; },
        [this](ChallengeEventState) {
            Scene& scene = _mainTutorial.In();
            scene.tasks.Start("introduce the challenge", scene.life.Token(), Introduce());
        }));
}

Task<> ChallengeEventTutorial::Introduce() {
    static constexpr double Calm = GameEventAnnouncer::Calm + 1, Pointing = 12; // seconds; the announcement goes first
    co_await Frames{3};
    _needs->prefsManager.SetInt(ChallengeTutorEnded, 1);
    const OpenEventButton& button = _needs->challengeEventUIMediator.Button();
    const auto* icon = button.Owner().FindBelow<AnnounceIcon>();
    Disposable.Add(_needs->challengeEventUIMediator.Popup().Closing.SubscribeOnce([this] {
        _hasLooked = true;
        _mainTutorial.StartRoutine("speak of the challenge", SpeakAfterLook());
    }));
    co_await Until{[icon] { return !icon->IsAway(); }};
    co_await _mainTutorial.Quiet(Calm);
    const bool isOver = _needs->mChallengeEvent.Timer().CurrentEventState().Get() != ChallengeEventState::Active;
    if (_hasLooked || isOver) co_return;
    _arrow = _mainTutorial.ShowArrowBeside(*button.Owner().Find<Rect>(), *_gameScreen);
    Disposable.Add(button.Clicked().SubscribeOnce([this] { _mainTutorial.HideArrow(_arrow); }));
    Say("tutor_challenge_first");
    co_await Seconds{Pointing}; // who has other plans finds the button later
    _mainTutorial.HideArrow(_arrow);
}

Task<> ChallengeEventTutorial::SpeakAfterLook() {
    co_await Seconds{0.6};
    Say("tutor_challenge_second");
}

void ChallengeEventTutorial::Say(const char* term) const {
    static constexpr double Long = 2.75; // seconds
    if (auto* park = dynamic_cast<STutorial*>(&_mainTutorial)) park->ShowDialogueBubble(_needs->texts.Get(term), Long);
}
