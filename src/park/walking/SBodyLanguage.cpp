#include "park/walking/SBodyLanguage.h"

#include <algorithm>
#include <cmath>

#include "core/pool/MPool.h"
#include "core/pool/PooledParticleSystem.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/motion/Animator.h"
#include "engine/world/models/Figure.h"
#include "engine/world/navigation/NavMesh.h"
#include "park/buildings/BuildingComponent.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/WalkableInfo.h"
#include "park/employees/Pastimes.h"
#include "park/speech/EmojiOwnerInfo.h"
#include "park/visitors/VisitorInfo.h"
#include "progression/zones/ZoneOpening.h"
#include "view/camera/MCamera.h"

static const ContentKind<SBodyLanguage> sBodyLanguageKind;

Task<> SBodyLanguage::OnSystemEnable() {
    LifetimeDisposables.Add(_needs->zoneOpening.Opened.Subscribe(
        [this](Vec3 place) { CheerRound(place, {.near = 20, .lasts = 3, .withPaper = true}); }));
    co_return;
}

void SBodyLanguage::OnInfoRegistered(CharacterInfo& person) {
    if (!person.WalkableComponent) return;
    WhileBothLast(person, person.WalkableComponent->Hops.Subscribe([this, &person] {
        BodyWithOwnGait(person).hop.Begin(person.Owner().Position(), _needs->clock.GameTime());
    }));
    if (const auto* guest = person.Owner().Find<VisitorInfo>()) {
        WhileBothLast(person, guest->HappySlideEmojiInfo->ShowSadEmoji.Subscribe(
                                  [&person] { person.Animator->SetTrigger("Shrug"); }));
        WhileBothLast(person, person.OnServingFinished.Subscribe([this, &person](const StationInfo*) {
            BodyWithOwnGait(person).wasServedAt = _needs->clock.GameTime();
        }));
        return;
    }
    WhileBothLast(person, person.OnServingFinished.Subscribe([this, &person](const StationInfo*) {
        BodyWithOwnGait(person).nodsFrom = _needs->clock.GameTime();
    }));
}

void SBodyLanguage::OnInfoRegistered(BuildingInfo& building) {
    const BuildingComponent& it = *building.BuildingComponent;
    WhileBothLast(building, it.EventCelebrated.Subscribe([this, &building] {
        CheerRound(building.Owner().Position(), {.near = 16, .lasts = 3.6, .withPaper = true});
    }));
    WhileBothLast(building, it.EventUpgraded.Subscribe([this, &building] {
        CheerRound(building.Owner().Position(), {.near = 9, .lasts = 1.8, .withPaper = false});
    }));
}

// The nearest first. Who cheers already goes on for as long.
void SBodyLanguage::CheerRound(Vec3 place, const Joy& joy) {
    static constexpr double Begins = 0.25, Later = 0.04; // seconds; for each unit
    const double now = _needs->clock.GameTime();
    for (const CharacterInfo* person : All<CharacterInfo>())
        if (const float far = FlatDistance(person->Owner().Position(), place); far < joy.near) {
            Body& body = BodyWithOwnGait(*person);
            if (now > body.cheersUntil) {
                body.cheersAt = now + Begins + Later * static_cast<double>(far) + 0.2 * body.own;
                body.throwsPaper = false;
            }
            body.throwsPaper |= joy.withPaper;
            body.cheersFor = place;
            body.cheersUntil = std::max(body.cheersUntil, now + joy.lasts);
        }
}

static bool HasTimeToJump(const Animator& moves) {
    return moves.State() == "Idle" || moves.State() == "Walk" || moves.State() == "Cheer";
}

static bool IsUpright(const Animator& moves) { return HasTimeToJump(moves) || moves.State() == "Hooray"; }

// Who stands or walks jumps, and goes on as before.
void SBodyLanguage::Cheer(const CharacterInfo& person, Body& body) const {
    static constexpr double Often = 1.5;    // seconds
    static constexpr float OverHead = 2.2f; // units
    body.cheersAt += Often + 0.3 * body.own;
    if (body.cheersAt > body.cheersUntil) body.cheersAt = -1;
    Animator& moves = *person.Animator->_animator;
    if (!HasTimeToJump(moves) && !body.waitsForWork) return;
    moves.Play("Cheer");
    if (body.throwsPaper) _needs->mPool.Get(_paper, {.position = body.room.place + Vec3(0, OverHead, 0)});
}

// Each a little later than the last one, on the way to what comes next. Who is busy for long forgets about it.
void SBodyLanguage::ShowDelight(const CharacterInfo& person, Body& body, double time) const {
    static constexpr double Soonest = 0.4, Latest = 15; // seconds after it; swimmers do it ashore
    const double since = time - body.wasServedAt;
    if (body.wasServedAt < 0 || since < Soonest + body.own) return;
    Animator& moves = *person.Animator->_animator;
    const bool isFree = HasTimeToJump(moves) && person.State.Get() != CharacterState::Processing;
    if (isFree && since < Latest) moves.Play("Hooray");
    if (isFree || since >= Latest) body.wasServedAt = -1;
}

SBodyLanguage::Body& SBodyLanguage::BodyWithOwnGait(const CharacterInfo& person) {
    const auto [known, isNew] = _bodies.try_emplace(&person);
    Body& body = known->second;
    if (!isNew) return body;
    static constexpr double GoldenRatio = 0.618034; // whoever comes next differs most from who came last
    body.own = std::fmod(static_cast<double>(_bodies.size()) * GoldenRatio, 1.);
    body.pastimes = person.Owner().Find<Pastimes>();
    person.Animator->_referenceWalkSpeed *= 0.92f + 0.16f * static_cast<float>(body.own); // steps of its own
    for (const char* name :
         {"Body", "Head", "ProgressBar", "SpeechBubble", "TubeOnBody", "Trail", "FirstTube", "SecondTube"})
        if (Object* part = person.Owner().FindPath(name)) body.parts.push_back({part, part->LocalPosition()});
    return body;
}

void SBodyLanguage::Show(double time) {
    static constexpr double Unseen = 0.5;          // seconds without a picture: what began meanwhile isn't shown
    static constexpr float LongestStep = 1.f / 20; // seconds
    static constexpr double Turning = 12;          // a second: how quickly somebody looks elsewhere
    const double passed = std::max(time - std::exchange(_lastTime, time), 0.);
    FindLines();
    _onGround.clear();
    const auto soft = static_cast<float>(1 - std::exp(-Turning * std::min(passed, Unseen)));
    for (const CharacterInfo* person : All<CharacterInfo>()) {
        Body& body = BodyWithOwnGait(*person);
        StepIntoColumn(body, soft);
        Look(*person, body, time, passed < Unseen);
    }
    for (auto left = static_cast<float>(std::min(passed, Unseen)); left > 0; left -= LongestStep)
        _elbowRoom.MakeRoom(_onGround, std::min(left, LongestStep));
    for (ElbowRoom::Person* person : _onGround) KeepOnGround(*person);
    for (const CharacterInfo* person : All<CharacterInfo>()) Pose(*person, BodyWithOwnGait(*person), time, soft);
}

// All but the next one wait in pairs.
void SBodyLanguage::FindLines() {
    for (auto& [person, body] : _bodies) {
        body.inLine = -1;
        body.friendInLine = nullptr;
    }
    for (const QueueInfo* queue : All<QueueInfo>()) {
        Body* before = nullptr;
        for (std::size_t i = 0; i < queue->Queue.Count(); ++i) {
            Body& body = BodyWithOwnGait(*queue->Queue[i]->CharacterInfo);
            body.inLine = static_cast<int>(i);
            if (body.column == 0) body.column = before ? -before->column : 1; // and stays there as the line moves up
            if (i > 0 && i % 2 == 0) {
                body.friendInLine = before;
                before->friendInLine = &body;
            }
            before = &body;
        }
    }
    for (auto& [person, body] : _bodies)
        if (body.inLine < 0) body.column = 0;
}

// In a single one heads would hide heads.
void SBodyLanguage::StepIntoColumn(Body& body, float soft) {
    static constexpr float Apart = 0.62f; // units from the middle of the line
    const float beside = body.inLine > 0 ? Apart * static_cast<float>(body.column) : 0;
    body.beside += (beside - body.beside) * soft;
    if (std::abs(body.beside - beside) < 0.01f) body.beside = beside;
}

void SBodyLanguage::Look(const CharacterInfo& person, Body& body, double time, bool wasSeen) {
    static constexpr double Later = 0.09;     // seconds that each in a line hops after the one before
    static constexpr float LongestHop = 2.4f; // units; farther ones are walked
    static constexpr float ForDozing = 0.5f;
    const Walker* walker = person.WalkableComponent ? person.WalkableComponent->Agent : nullptr;
    const Vec3 inColumn = person.Owner().Rotation() * Vec3(body.beside, 0, 0);
    const Vec3 before = std::exchange(body.room.place, person.Owner().Position() + inColumn);
    body.isOnGround = walker && walker->IsActive() && !body.parts.empty() && body.parts.front().it->IsActive();
    const bool stood = std::exchange(body.stands, body.isOnGround && !walker->HasPath());
    if (!body.isOnGround) {
        body.room.aside = Vec3(0);
        return;
    }
    if (stood != body.stands && wasSeen) body.leansFrom = time;
    if (body.cheersAt >= 0 && time >= body.cheersAt) {
        if (wasSeen && person.State.Get() != CharacterState::Processing)
            Cheer(person, body);
        else
            body.cheersAt = -1;
    }
    if (wasSeen) ShowDelight(person, body, time);
    const bool waited = std::exchange(body.waitsForWork, body.stands && person.State.Get() == CharacterState::Sleeping);
    if (waited && !body.stands && person.State.Get() == CharacterState::Walking && wasSeen)
        body.hop.Begin(before, time); // off to work
    body.room.way = body.stands ? Vec3(0) : ForwardOf(person.Owner().Rotation()) * walker->_speed;
    body.room.makesRoom = person.State.Get() != CharacterState::Processing;
    body.room.more = body.pastimes && body.pastimes->IsDozing() ? ForDozing : 0;
    if (stood && !body.stands && body.inLine >= 0 && wasSeen &&
        FlatDistance(before, body.room.place) + walker->RemainingDistance() < LongestHop)
        body.hop.Begin(before, time + Later * body.inLine);
    _onGround.push_back(&body.room);
}

// Nobody makes room by stepping into a pool or a wall.
void SBodyLanguage::KeepOnGround(ElbowRoom::Person& person) const {
    static constexpr float Noticed = 0.05f; // units
    const NavMesh* ground = _needs->navigation.Mesh();
    const float far = glm::length(person.aside);
    if (!ground || far < Noticed) return;
    const Vec3 wanted = person.place + person.aside;
    const Vec3 there = ground->Nearest(wanted).value_or(person.place);
    const Vec3 back(there.x - wanted.x, 0, there.z - wanted.z);
    person.aside = glm::length(back) < far ? person.aside + back : Vec3(0); // whose own place is off the ground stays
}

// Those who wait look about, each at a time of its own; degrees.
static float LookingAbout(double time, double own) {
    static constexpr double Often = 3.1; // seconds
    const double beat = time / Often + own, part = beat - std::floor(beat);
    const double side = std::sin(std::floor(beat) * 12.9898 + own * 78.233); // another way each time
    const double turned = std::clamp(std::min(part / 0.1, (0.5 - part) / 0.12), 0., 1.);
    return static_cast<float>(std::copysign(22 + 26 * std::abs(side), side) * turned * turned * (3 - 2 * turned));
}

// Friends face each other for a while, and then look about again.
static bool Talks(double time, double own, double others) {
    static constexpr double Often = 8, Part = 0.7; // seconds; how much of them
    return std::fmod(time / Often + own + others, 1.) < Part;
}

// Over the shoulder that is nearer, never quite backwards; degrees.
static float TurnTowards(Vec3 other, double own) {    // where the other is, seen from its own body
    static constexpr float Most = 140, Behind = 0.3f; // degrees; units to a side that don't count
    const float side = std::abs(other.x) < Behind ? static_cast<float>(own - 0.5) : other.x;
    return std::copysign(std::min(glm::degrees(std::atan2(std::abs(other.x), other.z)), Most), side);
}

// Forwards into the first step, backwards to stop; degrees.
static float Leaning(double seconds, bool stands) {
    const double part = seconds / (stands ? 0.24 : 0.3);
    return part < 0 || part > 1 ? 0 : (stands ? -5 : 8) * static_cast<float>(4 * part * (1 - part));
}

// Who waits for work stands at ease, and neighbours turn to each other; degrees.
static float Chatting(double own) { return static_cast<float>(own < 0.5 ? 14 + 24 * own : 14 - 40 * own); }

static float Nodding(double seconds) {
    const double part = seconds / 0.25;
    return part < 0 || part > 1 ? 0 : 12 * static_cast<float>(4 * part * (1 - part));
}

// Who waits stands half open to the player, who else would see the backs of a whole line; degrees to a side.
// openness: how much of the way round to him.
static float ShowingFace(float looks, Vec3 ahead, double openTo, float openness = 0.55f) {
    static constexpr float Straight = 150;                           // degrees
    const float away = glm::degrees(std::atan2(-ahead.x, -ahead.z)); // from where the player is
    const bool isStraight = std::abs(away) > Straight;               // the two columns face each other then
    const float side = isStraight ? static_cast<float>(openTo) : away;
    return looks * (1 - openness) - std::copysign(std::abs(away), side) * openness;
}

void SBodyLanguage::Pose(const CharacterInfo& person, Body& body, double time, float soft) const {
    if (body.parts.empty()) return;
    static constexpr float Still = 0.1f; // degrees
    const Hop::Look hop = body.hop.At(time, body.room.place);
    const Vec3 shift =
        glm::conjugate(person.Owner().Rotation()) * (body.room.aside + hop.shift) + Vec3(body.beside, 0, 0);
    const float larger = Figure::LargerFor(_needs->mCamera.WorldCamera());
    for (const Part& part : body.parts)
        if (const Vec3 place = larger * part.atRest + shift; part.it->LocalPosition() != place)
            part.it->SetLocalPosition(place);
    if (person.ZzzParticle)
        person.ZzzParticle->Owner().SetPosition(
            person.Owner().ToWorld(larger * person.PfxZzzParticle.Position + shift));

    // Who lies, sits or works is posed by that alone.
    const bool waits =
        body.stands && person.State.Get() == CharacterState::Idle && IsUpright(*person.Animator->_animator);
    const float lean =
        body.isOnGround ? Leaning(time - body.leansFrom, body.stands) + Nodding(time - body.nodsFrom) : 0;
    const auto towards = [&](Vec3 place) {
        return TurnTowards(glm::conjugate(person.Owner().Rotation()) * (place - body.room.place), body.own);
    };
    float looks = waits ? LookingAbout(time, body.own) : 0;
    if (const Body* other = body.friendInLine; waits && other && Talks(time, body.own, other->own))
        looks = towards(other->room.place);
    if (waits)
        looks = ShowingFace(looks, ForwardOf(person.Owner().Rotation()), body.column ? body.column : body.own - 0.5);
    if (body.waitsForWork) {
        static constexpr float Dozing = 0.85f; // closed eyes tell players that he has no work
        looks = Chatting(body.own);
        if (body.pastimes && body.pastimes->IsDozing())
            looks += ShowingFace(0, ForwardOf(person.Owner().Rotation()), body.own - 0.5, Dozing);
        else
            looks += 0.6f * LookingAbout(time, body.own);
    }
    if (time < body.cheersUntil && body.isOnGround && body.room.makesRoom) {
        const float most = body.stands ? 180 : 50; // degrees: who walks only glances there
        looks = std::clamp(towards(body.cheersFor), -most, most);
    }
    body.looks += (looks - body.looks) * soft;
    if (std::abs(body.looks - looks) < Still) body.looks = looks;
    const Quat turned = Turned({lean, body.looks, 0});
    const float wide = 1 / std::sqrt(hop.tall); // what gets lower gets wider
    const Vec3 size(wide, hop.tall, wide);
    Object& it = *body.parts.front().it;
    if (std::exchange(body.size, size) != size) it.SetLocalScale(size);
    if (std::exchange(body.turned, turned) != turned) it.SetLocalRotation(turned);
}
