#pragma once
#include <boost/describe.hpp>

#include "core/systems/BaseInfo.h"
#include "engine/scene/Object.h"

class CharacterInfo;
class MAudio;
class MGame;
class MVibration;

// Somebody whom the player can tap to make them hurry.
class PushableCharacterInfo : public BaseInfo<PushableCharacterInfo> {
public:
    float _speedMultiplier = 1.5f;
    float _duration = 5;     // seconds; below 0: until it is where it goes
    Ref<Object> _fadeTarget; // its middle, for a spotlight

    Signal<PushableCharacterInfo*> Pushing; // before it takes effect

    void Construct();
    static constexpr auto Inject = &PushableCharacterInfo::Construct;
    Task<> OnInfoEnable() override;

    void InvokePush();

private:
    Task<> HurryForAWhile();
    void Stop();

    ::CharacterInfo* _characterInfo = nullptr;
    friend Container;
    struct Needs {
        MAudio& mAudio;
        MVibration& mVibration;
        const MGame& mGame;
    };
    Given<Needs> _needs;
    bool _isActive = false; // it hurries already
};
BOOST_DESCRIBE_STRUCT(PushableCharacterInfo, (), (_speedMultiplier, _duration, _fadeTarget))
