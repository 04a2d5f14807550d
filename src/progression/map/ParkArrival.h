#pragma once
#include <vector>

#include "engine/content/Templates.h"
#include "engine/frame/Task.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Object.h"

class CanvasGroup;
class Fingers;
class Label;
class LevelConfig;
class MCamera;
class MGame;
class MPool;
class MSceneLoader;
class MUI;
class Navigation;
class PrefsManager;
class PooledParticleSystem;
class Tweens;

// The cutscene that a player sees first of a new park: the way from its far end to the gate, its name, fireworks, and
// the first guests, who run in and jump into the pool. Whoever touches the screen is there at once, and so is who gets
// a window to see.
class ParkArrival : public Component {
public:
    Ref<Object> _shield;    // takes the touch that ends it: what lies there isn't meant
    Ref<CanvasGroup> _sign; // with the name
    Ref<Label> _name;
    std::vector<Ref<Object>> _guests;
    Ref<Object> _atGate, _inPool;        // from where they jump, and where to
    std::vector<Ref<Object>> _fireworks; // over the park, one after the other

    static void Expect(PrefsManager& prefs); // in the next park, once
    static bool IsExpected(const PrefsManager& prefs);

    void Construct(Templates& templates);
    static constexpr auto Inject = &ParkArrival::Construct;
    void Wake() override;

private:
    Task<> Arrive();
    Vec3 FarEnd(Vec3 gate) const;
    Task<> FlyTo(Vec3 gate);
    void ShowName();
    void RunIn(Object& guest, Vec3 aside, double after);
    void SetScreenShown(bool isShown) const;

    friend Container;
    struct Needs {
        const MSceneLoader& mSceneLoader;
        MPool& mPool;
        const MCamera& mCamera;
        const MUI& mUI;
        MGame& mGame;
        const LevelConfig& levelConfig;
        const Fingers& fingers;
        Navigation& navigation;
        PrefsManager& prefsManager;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    TemplateOf<PooledParticleSystem> _splash;
};
BOOST_DESCRIBE_STRUCT(ParkArrival, (), (_shield, _sign, _name, _guests, _atGate, _inPool, _fireworks))
