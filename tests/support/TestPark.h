#pragma once
#include <functional>

#include "config/LevelConfig.h"
#include "park/employees/EmployeeInfo.h"
#include "park/levels/MGame.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/QueueInfo.h"
#include "park/stations/StationInfo.h"
#include "park/visitors/VisitorInfo.h"
#include "support/SavedGame.h"

class Level;

// A park of plain objects, without a landscape: it has only what the test builds. Set up what differs, then Open.
struct TestPark : SavedGame {
    Scene* scene = nullptr;
    MGame* game = nullptr;
    Level* level = nullptr;
    LevelConfig& config;
    LevelStats& stats;

    using Remotes = std::map<std::string, std::string>;
    explicit TestPark(const Remotes& remotes = {}); // with what the studio has set

    struct Plan {
        StationType type;
        int level = 1;
        int spots = 1;
        Vec3 at{0}; // its queue leads away from here, to the south
        // By a helper, of whom there is one unless EmployeeAmount says more: he waits for whom he was called to. A free
        // spot takes its guest from a full queue, too.
        bool isServed = true;
        bool isRepeatable = true, earns = true, hasLooks = false;
        std::function<void(QueueInfo&)> queue = {};
        std::function<void(StationInfo&)> spot = {};
    };
    BuildingInfo& Build(const Plan& plan);
    void Open(); // from now on visitors come
    VisitorInfo& AwaitVisitor();

    template <class T>
    T& Rule() {
        T* rule = scene->Root().FindBelow<T>();
        if (!rule) throw std::logic_error(fmt::format("scenes/Main has no {}", typeid(T).name()));
        return *rule;
    }
    template <class T>
    const std::list<T*>& Infos() {
        return process->infos.OfType<T>().items;
    }
    double Now() const { return process->clock.GameTime(); }
    void Pass(double seconds) { SavedGame::Run(seconds); }
    // Steps until it holds; the seconds that took, or -1 after `most`.
    double Until(const std::function<bool()>& holds, double most = 120);
    void LookAtPark() const; // as a picture of it would: some things only move for that

    static constexpr double Step = 1.0 / Clock::StepsPerSecond;

private:
    LevelConfig& Compose(const Remotes& remotes);
    Object& Point(Object& parent, const std::string& name, Vec3 at);
};
