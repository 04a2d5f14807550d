#include "engine/world/particles/ParticleSystem.h"

#include <algorithm>
#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"

static const PictureKind<ParticleSystem> particleSystemKind;

static float AtShareOf(const std::vector<float>& steps, float share) {
    if (steps.empty()) return 1;
    const float place = share * static_cast<float>(steps.size() - 1);
    const auto step = std::min(static_cast<std::size_t>(place), steps.size() - 1);
    return glm::mix(steps[step], steps[std::min(step + 1, steps.size() - 1)], place - static_cast<float>(step));
}

void ParticleSystem::Enable() {
    if (_playAtOnce) Play();
}

void ParticleSystem::Disable() {
    Clear();
    Stop();
}

void ParticleSystem::Play() {
    const double now = _needs->clock.GameTime();
    ThrowUntil(now);
    _begins = _thrownUntil = now + static_cast<double>(_startDelay);
    _ends = _loop ? std::numeric_limits<double>::infinity() : _begins + static_cast<double>(_duration);
    _lastPlace = Owner().Position();
}

void ParticleSystem::Stop() {
    const double now = _needs->clock.GameTime();
    _ends = now > _begins ? std::min(_ends, now) : Never;
}

void ParticleSystem::Clear() {
    _particles.clear();
    _cleared = _needs->clock.GameTime();
    _thrownUntil = std::max(_thrownUntil, _cleared);
}

bool ParticleSystem::IsThrowing() const { return _needs->clock.GameTime() < _ends; }

bool ParticleSystem::IsAlive() const {
    return IsThrowing() ||
           (_ends > _cleared && _needs->clock.GameTime() < _ends + static_cast<double>(LongestLifetime()));
}

// Those of the moments from the last call up to now. Whoever looks rarely misses only what is over already.
void ParticleSystem::ThrowUntil(double now) {
    std::erase_if(_particles, [&](const Particle& p) { return now >= p.born + static_cast<double>(p.lifetime); });
    const double to = std::min(now, _ends);
    const double from = std::max(_thrownUntil, now - static_cast<double>(LongestLifetime()));
    if (to <= from) return;
    const auto throwAt = [&](double at) { Throw(at, static_cast<float>((at - from) / (now - from))); };
    if (_rate > 0) {
        const double rate = static_cast<double>(_rate);
        for (double i = std::ceil((from - _begins) * rate); _begins + i / rate < to; ++i) throwAt(_begins + i / rate);
    }
    const double round = std::max(static_cast<double>(_duration), 0.01);
    if (!_bursts.empty())
        for (double begins = _begins + std::floor((from - _begins) / round) * round; begins < to; begins += round)
            for (const ParticleBurst& burst : _bursts) {
                const double at = begins + static_cast<double>(burst.time);
                if (at >= from && at < to)
                    for (int i = 0; i < burst.count; ++i) throwAt(at);
            }
    _thrownUntil = to;
    _lastPlace = Owner().Position();
}

// The share tells how far the object had come since the last throw.
void ParticleSystem::Throw(double at, float share) {
    const Mat4& world = Owner().World();
    const Vec3 place = Owner().Position();
    const float scale = glm::length(Vec3(world[1]));
    const auto side = [&] { return Chance() * 2 - 1; };
    Vec3 from(side(), side(), side());
    Vec3 direction(0, 1, 0);
    if (_shape != ParticleShape::Box)
        while (glm::dot(from, from) > 1) from = Vec3(side(), side(), side());
    if (_shape == ParticleShape::Disc) direction = glm::normalize(Vec3(from.x, 0, from.z) + Vec3(1e-4f, 0, 0));
    if (_shape == ParticleShape::Ball) direction = glm::normalize(from + Vec3(0, 1e-4f, 0));
    if (_shape == ParticleShape::Cone) {
        const float away = std::tan(glm::radians(_angle)) * std::sqrt(Chance());
        const float round = Chance() * glm::two_pi<float>();
        direction = glm::normalize(Vec3(std::cos(round) * away, 1, std::sin(round) * away));
    }
    const Vec3 moved = glm::mix(_lastPlace, place, share) - place;
    const glm::mat3 turned(world);
    float turn = glm::radians(Between(_turn));
    if (LiesFlat(_look)) turn -= std::atan2(world[2].x, world[2].z);
    const auto color =
        std::min(static_cast<std::size_t>(Chance() * static_cast<float>(_colors.size())), _colors.size() - 1);
    _particles.push_back({at, Between(_lifetime), Between(_size) * scale, turn, glm::radians(Between(_spin)),
                          place + moved + turned * (from * _extent), turned * direction * Between(_speed),
                          _colors.empty() ? Color(1) : _colors[color]});
}

void ParticleSystem::Show(std::vector<ShownParticle>& all) {
    const double now = _needs->clock.GameTime();
    ThrowUntil(now);
    for (const Particle& particle : _particles) {
        const auto age = static_cast<float>(now - particle.born);
        const float share = age / particle.lifetime;
        // With drag the speed fades towards that of falling leaves; without it this is a stone's throw.
        const Vec3 fall(0, -_gravity, 0);
        const float lasting = _drag > 0 ? (1 - std::exp(-_drag * age)) / _drag : age;
        const Vec3 way = _drag > 0 ? particle.velocity * lasting + fall * ((age - lasting) / _drag)
                                   : particle.velocity * age + fall * (0.5f * age * age);
        Color color = particle.color;
        color.a *= AtShareOf(_alphaOverLife, share);
        all.push_back({particle.from + way, particle.size * AtShareOf(_sizeOverLife, share),
                       particle.turn + particle.spin * age, color, _look});
    }
}
