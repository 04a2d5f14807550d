#pragma once
#include <unordered_map>
#include <vector>

#include "core/systems/BaseSystem.h"
#include "engine/content/Templates.h"
#include "engine/motion/ShownMotion.h"
#include "park/characters/CharacterInfo.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/QueueInfo.h"
#include "park/walking/ElbowRoom.h"
#include "park/walking/Hop.h"

class MCamera;
class MPool;
class Navigation;
class Pastimes;
class PooledParticleSystem;
class ZoneOpening;

// What people do with their bodies while the rules only move them from place to place: they make room for each other,
// hop onto seats and up the line, look about and talk to each other while they wait, lean into their first step, nod to
// whom they served, throw up their arms after a ride, shrug when a line is full, and turn to what is new or better and
// jump for joy.
class SBodyLanguage : public BaseSystem<CharacterInfo, QueueInfo, BuildingInfo>, public ShownMotion {
public:
    ElbowRoom _elbowRoom;
    TemplateOf<PooledParticleSystem> _paper; // what they throw for a new building

    void Show(double time) override;

protected:
    Task<> OnSystemEnable() override;
    void OnInfoRegistered(CharacterInfo& person) override;
    void OnInfoRegistered(BuildingInfo& building) override;

private:
    struct Part {
        Object* it;
        Vec3 atRest;
    };
    struct Body {
        std::vector<Part> parts; // the first one is what hops and turns, the others go along
        ElbowRoom::Person room;
        Hop hop;
        bool stands = false, isOnGround = false;
        bool waitsForWork = false;
        const Pastimes* pastimes = nullptr; // of a helper
        float looks = 0;                    // degrees to a side
        float beside = 0;                   // units to the right of its place in line
        int inLine = -1;                    // 0: the next one
        int column = 0;                     // of the two of a line: -1 left, 1 right
        const Body* friendInLine = nullptr;
        double own = 0;          // from 0 to 1: no two do the same at the same moment
        double leansFrom = 0;    // when it last began to walk, or stopped
        double nodsFrom = -1;    // when it last finished serving somebody
        double wasServedAt = -1; // and hasn't shown yet how that was
        double cheersAt = -1;    // and not yet
        double cheersUntil = -1;
        Vec3 cheersFor{0}; // where that is
        bool throwsPaper = false;
        Vec3 size{1};
        Quat turned{1, 0, 0, 0};
    };
    Body& BodyWithOwnGait(const CharacterInfo& person); // gives who is new a walking speed of his own
    struct Joy {
        float near;   // units away from the building
        double lasts; // seconds
        bool withPaper;
    };
    void CheerRound(Vec3 place, const Joy& joy);
    void Cheer(const CharacterInfo& person, Body& body) const;
    void ShowDelight(const CharacterInfo& person, Body& body, double time) const;
    void FindLines();
    static void StepIntoColumn(Body& body, float soft);
    void Look(const CharacterInfo& person, Body& body, double time, bool wasSeen);
    void KeepOnGround(ElbowRoom::Person& person) const;
    void Pose(const CharacterInfo& person, Body& body, double time, float soft) const;

    friend Container;
    struct Needs {
        const Clock& clock;
        Navigation& navigation;
        const MCamera& mCamera;
        MPool& mPool;
        ZoneOpening& zoneOpening;
    };
    Given<Needs> _needs;
    std::unordered_map<const CharacterInfo*, Body> _bodies;
    std::vector<ElbowRoom::Person*> _onGround;
    double _lastTime = 0;
};
BOOST_DESCRIBE_STRUCT(SBodyLanguage, (), (_elbowRoom, _paper))
