/*
 * Keeps a state, its clip and the time played in it, and reckons from them when something next
 * happens, so that it needs a call only then. Time isn't counted up: Played works it out from
 * _playedBefore, _since and the rate. Enter starts a state, and FindNextMoment asks Animators for
 * the next turn. MoveOn takes that turn: it enters a triggered state, tells the moments that have
 * come and goes on to the state that follows. ShowPose only reads.
 */
#include "engine/motion/Animator.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <stdexcept>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/motion/Animations.h"
#include "engine/motion/Animators.h"

static const PictureKind<Animator> animatorKind;

namespace {
// Turns are asked for this much early and played time is taken this much late, so that a moment
// isn't put off by a step when sums of doubles fall a hair short.
constexpr double Rounding = 1e-6; // seconds
constexpr double Never = std::numeric_limits<double>::infinity();
} // namespace

void Animator::CheckSettings(const ContentCheck& check) const {
    if (!check.templates.Exists("animations/controllers/" + _controller))
        throw ContentError("/_controller", "no controller '" + _controller + "'");
}

void Animator::CheckState(const ContentCheck& check, const std::string& state, const std::string& path) const {
    if (check.animations.Controller(_controller).FindState(state) < 0)
        throw ContentError(path, "'" + _controller + "' has no state '" + state + "'");
}

void Animator::Construct() {
    _plays = &_needs->animations.Controller(_controller);
    _values = _plays->values;
    Enter(_plays->first);
    _lastClip.reset();
}

void Animator::Enable() { _needs->animators.Add(*this); }
void Animator::Disable() { _needs->animators.Remove(*this); }

void Animator::AskForTurn() const {
    // _index means something only after Animators::Add; before that it is 0, and CallAt would move
    // another animator's turn.
    if (IsActive()) _needs->animators.CallAt(*this, _triggered.empty() ? _nextMoment : 0);
}

int Animator::StateNamed(std::string_view state) const {
    const int place = _plays->FindState(state);
    if (place < 0) throw std::invalid_argument(_plays->name + " has no animation '" + std::string(state) + "'");
    return place;
}

int Animator::ParameterNamed(std::string_view parameter) const {
    const int place = _plays->FindParameter(parameter);
    if (place < 0) throw std::invalid_argument(_plays->name + " has no parameter '" + std::string(parameter) + "'");
    return place;
}

void Animator::SetTrigger(std::string_view state) {
    const int wanted = StateNamed(state);
    // Set again, it moves to the end, as MoveOn takes only the last one and drops the others.
    std::erase(_triggered, wanted);
    _triggered.push_back(wanted);
    AskForTurn();
}
bool Animator::IsTriggered(std::string_view state) const {
    return std::ranges::find(_triggered, StateNamed(state)) != _triggered.end();
}

float Animator::Get(std::string_view parameter) const {
    return _values[static_cast<std::size_t>(ParameterNamed(parameter))];
}
void Animator::Set(std::string_view parameter, float value) {
    float& held = _values[static_cast<std::size_t>(ParameterNamed(parameter))];
    if (held == value) return;
    // Settled at the old rate before the value changes, since this may be the parameter for the
    // speed: 2 s at rate 1, then 2 s at 0.5 make 2 + 1 = 3 s played.
    _playedBefore = Played();
    _since = _needs->clock.GameTime();
    held = value;
    FindNextMoment();
}

const std::string& Animator::State() const { return _plays->states[static_cast<std::size_t>(_state)].name; }
void Animator::Play(std::string_view state, float from) {
    Enter(StateNamed(state));
    if (from <= 0) return;
    _playedBefore = static_cast<double>(from) * static_cast<double>(_clip->length);
    _toldUntil = _playedBefore - Rounding; // what came before is over
    FindNextMoment();
}

void Animator::SetController(const std::string& name) {
    const AnimatorController& other = _needs->animations.Controller(name);
    if (&other == _plays) return;
    // Filled by name while _plays is still the old controller, as the same parameter may have
    // another place in each.
    std::vector<float> values = other.values;
    for (std::size_t i = 0; i < values.size(); ++i)
        if (const int known = _plays->FindParameter(other.parameters[i]); known >= 0)
            values[i] = _values[static_cast<std::size_t>(known)];
    const int state = other.FindState(State());
    const double played = Played();
    _plays = &other;
    _state = _stateBefore = other.first; // the numbers of the states are others
    _controller = name;
    _values = std::move(values);
    _triggered.clear();
    Enter(state < 0 ? other.first : state);
    if (state < 0) return;
    _playedBefore = _toldUntil = played; // a walk goes on with the same step
    FindNextMoment();
}

void Animator::Enter(int state) {
    const double now = _needs->clock.GameTime();
    _lastClip = _clip;
    // Comes before _state changes, since Played takes its rate from the state that is being left.
    if (_clip) _lastPlace = PlaceInClip(*_clip, Played());
    // A state that returns is not one to return to: from a walk to a wave and on to a nod, both
    // returning, it still goes back to the walk.
    if (!_plays->states[static_cast<std::size_t>(_state)].returns) _stateBefore = _state;
    _state = state;
    const AnimatorController::State& entered = _plays->states[static_cast<std::size_t>(state)];
    const int other = entered.blend < 0 ? 0 : 1; // the second of a mix says how long it takes, and tells its moments
    const int picked = entered.pick < 0 ? other : static_cast<int>(_values[static_cast<std::size_t>(entered.pick)]);
    // A value outside the list takes the nearest clip: of three, 2.7 and 5 both play the last, -1
    // the first.
    _clip = entered.clips[static_cast<std::size_t>(std::clamp(picked, 0, static_cast<int>(entered.clips.size()) - 1))];
    _entered = _since = now;
    _playedBefore = 0;
    _toldUntil = -Rounding; // a moment at 0 is still to come
    FindNextMoment();
}

int Animator::Following() const {
    const AnimatorController::State& state = _plays->states[static_cast<std::size_t>(_state)];
    if (_clip->loops) return -1;
    return state.returns ? _stateBefore : state.then;
}

float Animator::Rate() const {
    const int speed = _plays->states[static_cast<std::size_t>(_state)].speed;
    return speed < 0 ? 1 : std::max(0.f, _values[static_cast<std::size_t>(speed)]);
}
double Animator::Played() const {
    return _playedBefore + (_needs->clock.GameTime() - _since) * static_cast<double>(Rate());
}
float Animator::PlaceInClip(const Clip& clip, double played) const {
    const double length = static_cast<double>(clip.length);
    // With a length of 2 s, 5 s played is place 1 in a clip that loops, and the end in one that
    // doesn't.
    return static_cast<float>(clip.loops ? std::fmod(played, length) : std::min(played, length));
}

Subscription Animator::OnMoment(Signal<std::string>::Handler handler) {
    // Without a listener no turns are asked for moments, so _toldUntil may be far behind when the
    // first one comes.
    const bool isFirst = !_moment.IsHeard();
    Subscription listening = _moment.Subscribe(std::move(handler));
    if (!_clip || !isFirst) return listening;
    _toldUntil = Played() - Rounding; // what came before is over
    FindNextMoment();
    return listening;
}

void Animator::FindNextMoment() {
    const double length = static_cast<double>(_clip->length);
    double next = Never; // in played time
    if (Following() >= 0) next = length;
    const bool isHeard = _moment.IsHeard();
    // The start of the round in which _toldUntil lies. With length 2, told until 5, it is 4: a
    // moment at 0.5 gives 4.5, which is over, so it comes at 6.5; one at 1.5 comes at 5.5.
    const double round = isHeard && _clip->loops ? std::floor((_toldUntil + Rounding) / length) * length : 0;
    for (std::size_t i = 0; isHeard && i < _clip->moments.size(); ++i) {
        const Clip::Moment& moment = _clip->moments[i];
        double at = round + static_cast<double>(moment.at);
        if (at <= _toldUntil && _clip->loops) at += length;
        if (at > _toldUntil) next = std::min(next, at);
    }
    const double rate = static_cast<double>(Rate());
    // From played time to game time: with _since 10, _playedBefore 1, rate 0.5 and next 2 it is 10
    // + 1 / 0.5 = 12, less the slack. At rate 0 nothing comes until a changed value makes Set
    // reckon anew.
    _nextMoment = rate > 0 && next < Never ? _since + (next - _playedBefore) / rate - Rounding : Never;
    AskForTurn();
}

void Animator::TellMoments(double until) {
    if (!_moment.IsHeard()) return void(_toldUntil = until);
    const Clip* const clip = _clip.get(); // its controller keeps it
    // _toldUntil moves on before a listener is called, because the listener may call Play, which
    // sets it anew.
    const double length = static_cast<double>(clip->length), entered = _entered,
                 from = std::exchange(_toldUntil, until);
    // With length 2, a moment at 0.5 and a stretch from 1.9 to 2.6, rounds 0 and 1 give 0.5, which
    // is over, and 2.5, which is told.
    const int firstRound = clip->loops ? static_cast<int>(std::max(0., from) / length) : 0;
    const int lastRound = clip->loops ? static_cast<int>(until / length) : 0;
    for (int round = firstRound; round <= lastRound; ++round)
        for (const Clip::Moment& moment : clip->moments) {
            const double at = round * length + static_cast<double>(moment.at);
            if (at <= from || at > until) continue;
            _moment.Raise(moment.name);
            if (_clip.get() != clip || _entered != entered) return; // whoever heard of it plays something else
        }
}

void Animator::MoveOn() {
    if (!_triggered.empty()) {
        const int state = _triggered.back();
        _triggered.clear();
        if (state != _state || !_clip->loops) Enter(state);
    }
    // A trigger or Animators::Add has made it due early; this puts the real moment back, or it
    // would be called in each step.
    if (_needs->clock.GameTime() < _nextMoment) return AskForTurn();
    const Clip* const clip = _clip.get();
    const double played = Played() + Rounding;
    TellMoments(played);
    // A listener may have changed to another clip, and then the end of the old one no longer
    // counts. Time beyond the end isn't carried over: the next state begins at 0.
    if (_clip.get() == clip && Following() >= 0 && played >= static_cast<double>(clip->length))
        Enter(Following());
    else
        FindNextMoment();
}

bool Animator::IsMoving() const {
    const double fading = static_cast<double>(_plays->states[static_cast<std::size_t>(_state)].fade);
    // A fade may outlast its clip: with a clip of 0.1 s and a fade of 0.15 s the pose still
    // changes after the clip is over.
    return _clip->loops || Played() <= static_cast<double>(_clip->length) ||
           _needs->clock.GameTime() <= _entered + fading;
}

void Animator::MixIn(const Clip& first, float part, std::span<PartPose> pose) const {
    const AnimatorController::State& state = _plays->states[static_cast<std::size_t>(_state)];
    const float ofSecond = std::clamp(_values[static_cast<std::size_t>(state.blend)], 0.f, 1.f);
    if (ofSecond == 1) return;
    std::array<PartPose, AnimatorController::MostParts> other;
    // Both clips stand at the same part of their lengths: 0.2 s into 0.8 s is a quarter, which in
    // a first clip of 1.2 s is 0.3 s.
    first.Show(part * first.length, other);
    for (std::size_t i = 0; i < pose.size(); ++i) pose[i] = Between(other[i], pose[i], ofSecond);
}

void Animator::ShowPose(std::span<PartPose> pose) const {
    std::ranges::fill(pose, PartPose{});
    const float place = PlaceInClip(*_clip, Played());
    _clip->Show(place, pose);
    const AnimatorController::State& state = _plays->states[static_cast<std::size_t>(_state)];
    if (state.blend >= 0) MixIn(*state.clips.front(), place / _clip->length, pose);
    const float fade = state.fade;
    const auto since = static_cast<float>(_needs->clock.GameTime() - _entered);
    // With a fade of 0 this returns even at the moment of entering, so smoothstep never gets two
    // equal edges.
    if (!_lastClip || since >= fade) return;
    std::array<PartPose, AnimatorController::MostParts> before;
    _lastClip->Show(_lastPlace, before);
    const float part = glm::smoothstep(0.f, fade, since);
    for (std::size_t i = 0; i < pose.size(); ++i) pose[i] = Between(before[i], pose[i], part);
}
