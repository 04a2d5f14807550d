#pragma once
#include <map>
#include <string>

#include "engine/content/Services.h"

class BaseTutorial;

// Makes a tutorial known to the list of its scene, which says their order. Its own .cpp says so, once:
//
//     static const TutorialKind<LevelUpgradeTutorial> levelUpgradeTutorialKind;
//
// The scene's container gives it what it needs, keeps it and hands it out, too.
struct TutorialMaker {
    std::string kind;
    BaseTutorial& (*make)(Container& scene) = nullptr;

    static std::map<std::string, decltype(make), std::less<>>& Known(); // complete before main
};
void Read(const json::value& value, TutorialMaker& out, Reading&, const Place& at);

template <class T>
struct TutorialKind {
    TutorialKind() {
        TutorialMaker::Known()[KindName<T>()] = [](Container& scene) -> BaseTutorial& {
            MakeService<T>(scene);
            return scene.Get<T>();
        };
    }
};
