#include "park/employees/Pastimes.h"

#include <cmath>

#include "core/pool/PooledParticleSystem.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Scene.h"
#include "engine/world/models/Figure.h"
#include "engine/world/navigation/NavMesh.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/WalkableInfo.h"
#include "park/employees/EmployeeInfo.h"

static const ContentKind<Pastimes> pastimesKind;

static const Pastimes::Pastime Telling{.moves = "Tell", .thing = {}}, Listening{.moves = "Listen", .thing = {}};

void Pastimes::Start() {
    _person = Owner().Find<CharacterInfo>();
    _animator = _person->Animator->_animator;
    _figure = Owner().FindBelow<Figure>();
    for (const EmployeeInfo* helper : _needs->infos.OfType<EmployeeInfo>()) {
        if (&helper->Owner() == &Owner()) break;
        ++_turn;
    }
}

bool Pastimes::IsFree() const {
    if (!_person || _person->State.Get() != CharacterState::Sleeping) return false;
    const Walker& walker = *_person->WalkableComponent->Agent;
    return walker.IsActive() && !walker.HasPath();
}

void Pastimes::Show(double time) {
    static constexpr double Settles = 2; // seconds that he only looks about: there may be work at once
    if (!_figure) return;
    if (!IsFree()) {
        _now = nullptr;
        _friend = {};
        _until = time + Settles;
        return Hold({});
    }
    if (time >= _until || (_friend && !_friend->IsFree())) ChooseAnother(time);
    if (_now) Move();
    const bool isAtIt = _now && _animator->State() == _now->moves;
    Hold(isAtIt ? _now->thing : TemplateOf<Figure>{});
    Snore(isAtIt && _now->snores);
}

void Pastimes::ChooseAnother(double time) {
    static constexpr double Least = 11, Most = 19; // seconds
    static constexpr std::size_t ChatsEvery = 3;
    static constexpr double GoldenRatio = 0.618034; // neighbours differ most
    ++_turn;
    const double until = time + std::lerp(Least, Most, std::fmod(static_cast<double>(_turn) * GoldenRatio, 1.));
    if (Pastimes* other = _turn % ChatsEvery == 0 ? Neighbour() : nullptr) {
        Talk(*other, Telling, until);
        return other->Talk(*this, Listening, until);
    }
    _now = &_pastimes[_turn % _pastimes.size()];
    _friend = {};
    _until = until;
}

void Pastimes::Talk(Pastimes& other, const Pastime& how, double until) {
    _now = &how;
    _friend = other;
    _until = until;
}

// The nearest, if he has time.
Pastimes* Pastimes::Neighbour() const {
    float nearest = 2.4f; // units: farther away nobody hears him
    Pastimes* found = nullptr;
    for (const EmployeeInfo* helper : _needs->infos.OfType<EmployeeInfo>()) {
        const float far = glm::distance(helper->Owner().Position(), Owner().Position());
        auto* other = far < nearest ? helper->Owner().Find<Pastimes>() : nullptr;
        if (!other || other == this || !other->IsFree() || other->_friend) continue;
        nearest = far;
        found = other;
    }
    return found;
}

// Whoever cheers finishes that first.
void Pastimes::Move() {
    const std::string& state = _animator->State();
    if (state != _now->moves && (state == "Idle" || state == _moves)) _animator->Play(_moves = _now->moves);
}

void Pastimes::Hold(TemplateOf<Figure> thing) {
    if (thing != _held) _figure->Wear("Pastime", _held = thing);
}

void Pastimes::Snore(bool snores) {
    PooledParticleSystem* zs = _person->ZzzParticle.Get();
    if (zs != _zs.Get()) {
        _zs = zs;
        _snores = true; // new ones play
    }
    if (!zs || std::exchange(_snores, snores) == snores) return;
    if (snores)
        zs->Play();
    else
        zs->Stop();
}
