#include "park/employees/Pastimes.h"

#include <algorithm>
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

void Pastimes::Start() {
    _person = Owner().Find<CharacterInfo>();
    _animator = _person->Animator->_animator;
    _figure = Owner().FindBelow<Figure>();
    for (const EmployeeInfo* helper : _needs->infos.OfType<EmployeeInfo>()) {
        if (&helper->Owner() == &Owner()) break;
        ++_turn;
    }
}

// Whoever snores, unless he steps aside.
bool Pastimes::IsAsleep() const {
    if (!_person || !_person->ZzzParticle) return false;
    const Walker& walker = *_person->WalkableComponent->Agent;
    return walker.IsActive() && !walker.HasPath();
}

void Pastimes::Show(double time) {
    static constexpr double Soonest = 2, Latest = 5; // seconds that he only looks about: there may be work at once
    static constexpr double GoldenRatio = 0.618034;  // neighbours differ most
    if (!_figure) return;
    if (!IsAsleep()) {
        _now = nullptr;
        _dozesFrom = time + std::lerp(Soonest, Latest, std::fmod(static_cast<double>(_turn) * GoldenRatio, 1.));
        return Hold({});
    }
    if (!_now && time >= _dozesFrom) Choose();
    if (_now) Move();
    Hold(_now && _animator->State() == _now->moves ? _now->thing : TemplateOf<Figure>{});
}

void Pastimes::Choose() {
    const std::size_t last = _turn + _pastimes.size();
    do _now = &_pastimes[++_turn % _pastimes.size()];
    while (_turn < last && HasNeighbourAt(*_now));
}

bool Pastimes::HasNeighbourAt(const Pastime& pastime) const {
    static constexpr float Near = 3; // units
    return std::ranges::any_of(_needs->infos.OfType<EmployeeInfo>(), [&](const EmployeeInfo* helper) {
        const auto* other = helper->Owner().Find<Pastimes>();
        return other && other != this && other->_now && other->_now->moves == pastime.moves &&
               glm::distance(helper->Owner().Position(), Owner().Position()) < Near;
    });
}

// Whoever cheers finishes that first.
void Pastimes::Move() {
    const std::string& state = _animator->State();
    if (state != _now->moves && (state == "Idle" || state == _moves)) _animator->Play(_moves = _now->moves);
}

void Pastimes::Hold(TemplateOf<Figure> thing) {
    if (thing != _held) _figure->Wear("Pastime", _held = thing);
}
