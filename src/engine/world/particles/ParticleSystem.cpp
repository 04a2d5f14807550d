/*
 * Throws particles only when somebody looks. Show makes up for all that fell due since the last
 * look, drops what has outlived its time and works out each place from the particle's age, so
 * nothing moves step by step. Play, Skip, Stop and Clear mostly set times. _thrownUntil tells how
 * far throwing has come; TakeSpan hands out the time from there to now, once, together with the
 * object's way during it. What Play and Stop cut off before it was shown waits in _missed.
 */
#include "engine/world/particles/ParticleSystem.h"

#include <algorithm>
#include <cmath>
#include <functional>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/scene/Vectors.h"

static const PictureKind<ParticleSystem> particleSystemKind;

// Reads a curve of evenly spaced steps: {0, 1, 0} at a share of 0.25 lies halfway between the
// first two, at 0.5. No steps give 1, which changes nothing when multiplied.
static float AtShareOf(const std::vector<float>& steps, float share) {
    if (steps.empty()) return 1;
    const float place = share * static_cast<float>(steps.size() - 1);
    const auto step = std::min(static_cast<std::size_t>(place), steps.size() - 1);
    return glm::mix(steps[step], steps[std::min(step + 1, steps.size() - 1)], place - static_cast<float>(step));
}

// Neighbours that begin together get chances and a rhythm of their own, from their place.
void ParticleSystem::Enable() {
    if (!_playAtOnce) return;
    const Vec3 place = Owner().Position();
    SetSeed(static_cast<std::uint32_t>(std::hash<float>()(place.x + 31 * place.z)));
    Play();
    // Begins a part of the gap between two particles earlier, so that neighbours don't throw in
    // time with each other. This draws on the seed, which therefore has to be set before.
    if (_loop && _rate > 0) Skip(static_cast<double>(Chance() / _rate));
}

void ParticleSystem::Disable() {
    Clear();
    Stop();
}

// Saves what is due but not yet thrown, and forgets spans whose last particles would be over by
// now.
void ParticleSystem::KeepMissed(double now) {
    std::erase_if(_missed, [&](const Span& span) { return now >= span.to + static_cast<double>(LongestLifetime()); });
    if (const Span span = TakeSpan(now); span.to > span.from) _missed.push_back(span);
}

void ParticleSystem::Play() {
    const double now = _needs->clock.GameTime();
    // Has to come first: the span still needs the old times, which the next lines replace.
    KeepMissed(now);
    _begins = _thrownUntil = now + static_cast<double>(_startDelay);
    _ends = _loop ? std::numeric_limits<double>::infinity() : _begins + static_cast<double>(_duration);
    _lastPlace = Owner().Position();
}

void ParticleSystem::Skip(double seconds) {
    // All three move together, so the rhythm and the length stay the same; an endless end stays
    // endless.
    for (double* time : {&_begins, &_thrownUntil, &_ends}) *time -= seconds;
}

void ParticleSystem::Stop() {
    const double now = _needs->clock.GameTime();
    KeepMissed(now);
    // An end that has already passed stays, so stopping again doesn't make the system live longer.
    _ends = now > _begins ? std::min(_ends, now) : Never;
}

void ParticleSystem::Clear() {
    _missed.clear();
    _particles.clear();
    _cleared = _needs->clock.GameTime();
    // Nothing from before now is thrown later, while a start delay still running is kept.
    _thrownUntil = std::max(_thrownUntil, _cleared);
}

bool ParticleSystem::IsThrowing() const { return _needs->clock.GameTime() < _ends; }

bool ParticleSystem::IsAlive() const {
    // After the end it lives on as long as its last particle could. With an end at 10 and
    // lifetimes up to 2 that is until 12, unless it was cleared at or after the end.
    return IsThrowing() ||
           (_ends > _cleared && _needs->clock.GameTime() < _ends + static_cast<double>(LongestLifetime()));
}

// Whoever looks rarely misses only what is over already.
ParticleSystem::Span ParticleSystem::TakeSpan(double now) {
    const double from = std::max(_thrownUntil, now - static_cast<double>(LongestLifetime())), to = std::min(now, _ends);
    if (to <= from) return {};
    const Mat4& world = Owner().World();
    const Vec3 here(world[3]);
    // After 10 seconds unseen and lifetimes up to 2, throwing begins at 8, so the object is taken
    // to have covered 0.8 of its way by then. The return above rules out a division by zero.
    const auto unseen = static_cast<float>((from - _thrownUntil) / (now - _thrownUntil)); // share of the way since then
    const Vec3 began = glm::mix(std::exchange(_lastPlace, here), here, unseen);
    _thrownUntil = to;
    return {_begins, from, to, now, began, world};
}

void ParticleSystem::ThrowIn(const Span& span) {
    if (span.to <= span.from) return; // nothing to throw
    if (_rate > 0) {
        const double rate = static_cast<double>(_rate);
        // Particles are counted from the beginning, not from the last look, so their times don't
        // depend on how often somebody looks. At 10 a second a span from 0.25 starts with number
        // 3, at 0.3. What falls on the span's end belongs to the next one.
        for (double i = std::ceil((span.from - span.begins) * rate); span.begins + i / rate < span.to; ++i)
            Throw(span, span.begins + i / rate);
    }
    if (_bursts.empty()) return;
    // The lower limit keeps a duration of 0 from dividing by zero and from looping without end.
    const double round = std::max(static_cast<double>(_duration), 0.01);
    // Starts with the round in which the span begins: with rounds of 2 seconds and a span from 5,
    // that is 4.
    for (double begins = span.begins + std::floor((span.from - span.begins) / round) * round; begins < span.to;
         begins += round)
        for (const ParticleBurst& burst : _bursts) {
            const double at = begins + static_cast<double>(burst.time);
            if (at >= span.from && at < span.to)
                for (int i = 0; i < burst.count; ++i) Throw(span, at);
        }
}

void ParticleSystem::ThrowOne(double at, Vec3 from, Quat turned) {
    Mat4 world = glm::mat4_cast(turned);
    world[3] = Vec4(from, 1);
    // The extra second only keeps Throw from dividing by zero; the share of the way comes out as
    // 0, and so the place is exactly from.
    Throw({at, at, at, at + 1, from, world}, at);
}

void ParticleSystem::Throw(const Span& span, double at) {
    const Mat4& world = span.world;
    const float scale = glm::length(Vec3(world[0])); // across: what flies up may fly higher without being larger
    const auto side = [&] { return Chance() * 2 - 1; };
    Vec3 from(side(), side(), side());
    Vec3 direction(0, 1, 0);
    if (_shape != ParticleShape::Box)
        while (glm::dot(from, from) > 1) from = Vec3(side(), side(), side());
    // The tiny addition gives a direction even to a point at the very centre, where there would be
    // nothing to normalize.
    if (_shape == ParticleShape::Disc) direction = glm::normalize(GetX0Z(from) + Vec3(1e-4f, 0, 0));
    if (_shape == ParticleShape::Ball) direction = glm::normalize(from + Vec3(0, 1e-4f, 0));
    if (_shape == ParticleShape::Cone || _shape == ParticleShape::Rim) {
        const bool isRim = _shape == ParticleShape::Rim;
        // The root spreads directions evenly over the cone's opening; without it they would crowd
        // in the middle. A rim uses the full angle.
        const float away = std::tan(glm::radians(_coneAngle)) * (isRim ? 1 : std::sqrt(Chance()));
        static constexpr float GoldenSection = 0.618f; // so that even a few fly to all sides
        _lastRound = glm::fract(_lastRound + GoldenSection);
        // Each goes 0.618 of a circle on from the one before, give or take 5.4 degrees.
        const float round = (_lastRound + 0.015f * side()) * glm::two_pi<float>();
        const Vec3 outwards(std::cos(round), 0, std::sin(round));
        direction = glm::normalize(Vec3(0, 1, 0) + outwards * away);
        if (isRim) from = outwards + Vec3(0, from.y, 0);
    }
    // Places particles along the way the object has come since the span began, so a fast one
    // leaves a trail instead of heaps.
    const auto share = static_cast<float>((at - span.from) / (span.now - span.from)); // of the object's way
    const Vec3 place = glm::mix(span.lastPlace, Vec3(world[3]), share);
    const glm::mat3 turned(world);
    float turn = glm::radians(Between(_startAngle));
    if (LiesFlat(_look)) turn -= std::atan2(world[2].x, world[2].z);
    const float size = Between(_halfWidth) * scale;
    // Values in braces are drawn from left to right, so another order would give other particles
    // for the same seed.
    _particles.push_back({at, Between(_lifetime), size, turn, glm::radians(Between(_spin)), Between(_flutter) * size,
                          place + turned * (from * _extent), turned * direction * Between(_speed),
                          _colors.empty() ? Color(1) : _colors[_thrown++ % _colors.size()]});
}

// It spreads and thins out.
ShownParticle ParticleSystem::RingOf(const Particle& particle, float flew, float age) const {
    static constexpr float Begins = 1, Spreads = 1.6f; // times the particle's size
    // Runs from 0 at landing to 1 at the end of the lifetime. Meanwhile the ring grows from 1 to
    // 2.6 times the size, fastest at first, and fades from 0.8 to nothing.
    const float share = (age - flew) / (particle.lifetime - flew);
    const Vec3 landed = particle.from + GetX0Z(particle.velocity) * flew;
    return {landed,
            particle.size * (Begins + Spreads * std::sqrt(share)),
            0,
            Color(1, 1, 1, 0.8f * (1 - share)),
            ParticleLook::Ring,
            Vec3(0)};
}

void ParticleSystem::Show(std::vector<ShownParticle>& all) {
    const double now = _needs->clock.GameTime();
    for (const Span& missed : _missed) ThrowIn(missed);
    _missed.clear();
    ThrowIn(TakeSpan(now));
    // Has to come before the loop, so that each share stays below 1.
    std::erase_if(_particles, [&](const Particle& p) { return now >= p.born + static_cast<double>(p.lifetime); });
    for (const Particle& particle : _particles) {
        const auto age = static_cast<float>(now - particle.born);
        const float share = age / particle.lifetime;
        // The time until a throw is back at its own height: 4 upwards against a gravity of 8 takes
        // 1 second. From then on only the ring shows.
        const float flies = _leavesRings ? 2 * particle.velocity.y / _gravity : particle.lifetime;
        if (age > flies) {
            all.push_back(RingOf(particle, flies, age));
            continue;
        }
        // With drag the speed fades towards that of falling leaves; without it this is a stone's throw.
        const Vec3 fall(0, -_gravity - _drag * particle.sinks, 0);
        // The seconds for which the first speed would have to last to get as far: with a drag of
        // 2, one second counts as 0.43, and it never exceeds 0.5. The sinking speed nears gravity
        // divided by drag, plus sinks.
        const float lasting = _drag > 0 ? (1 - std::exp(-_drag * age)) / _drag : age;
        const Vec3 way = _drag > 0 ? particle.velocity * lasting + fall * ((age - lasting) / _drag)
                                   : particle.velocity * age + fall * (0.5f * age * age);
        const Vec3 velocity = particle.velocity * (1 - _drag * lasting) + fall * lasting;
        static constexpr float Swings = 0.2f; // seconds of sinking: as far to each side
        // The swing grows from 0, so a particle starts exactly where it was thrown, and without
        // drag there is none.
        const float turn = particle.turn + particle.spin * age, swing = Swings * particle.sinks * _drag * lasting;
        const Vec3 aside = Vec3(std::cos(particle.turn), 0, std::sin(particle.turn)) * (swing * std::sin(turn));
        Color color = particle.color;
        color.a *= AtShareOf(_alphaOverLife, share);
        all.push_back({particle.from + way + aside, particle.size * AtShareOf(_sizeOverLife, share), turn, color, _look,
                       velocity});
    }
}
