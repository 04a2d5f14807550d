#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/content/Templates.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class Animator;
class IceCreamSceneCharacter;
class MAudio;
class MHybridEvent;
class MPool;
class PooledBehaviour;
class Random;
class Rect;
class SparkleBurst;
class StandNumber;
class Tweens;

// The stand with its guests, in the diorama beside this: each step adds a thing to it, and whoever is served eats.
class IceCreamEventScene : public Component {
public:
    float _leastWidth = 10; // units of the scene that are seen from left to right, whatever the screen is like
    float _height = 8.7f, _fullHeight = 11;       // from bottom to top, at first and with all that the stand can have
    Ref<SparkleBurst> _drops;                     // where something new lands
    TemplateOf<PooledBehaviour> _levelUpgradeVfx; // round the number of steps
    TemplateOf<PooledBehaviour> _smoke;           // where an ice cream appears
    TemplateOf<PooledBehaviour> _hearts;          // over who has got it
    TemplateOf<PooledBehaviour> _face;            // over who has eaten
    Ref<Rect> _sheet;                             // it reaches from the upper edge of the screen down to that

    void Enable() override;
    void LateUpdate() override { FitView(); }
    void Disable() override;

private:
    void SetUpgrades(int level);
    void UnlockUpgrade(int level);
    void React();
    void CheerFor(const IceCreamSceneCharacter& served) const;
    void UpdateLevelLabels(int level) const;
    void PlayAt(Vec3 place, TemplateOf<PooledBehaviour> burst) const;
    void ShowFace(Object& guest) const;
    Vec2 OnScreen(Vec3 place) const;
    void FitView();
    void Find();

    friend Container;
    struct Needs {
        MHybridEvent& mHybridEvent;
        Tweens& tweens;
        MAudio& mAudio;
        MPool& mPool;
        Random& random;
    };
    Given<Needs> _needs;
    std::vector<Object*> _upgrades; // one a step
    Object* _toCome = nullptr;      // shows where the first will stand
    StandNumber* _number = nullptr;
    Animator* _seller = nullptr;
    std::vector<IceCreamSceneCharacter*> _characters;
    std::size_t _nextCharacter = 0;
    Vec3 _eye{0};          // where the camera stands at first
    float _seenHeight = 0; // units
    Subscriptions _opened;
};
BOOST_DESCRIBE_STRUCT(IceCreamEventScene, (),
                      (_leastWidth, _height, _fullHeight, _drops, _levelUpgradeVfx, _smoke, _hearts, _face, _sheet))
