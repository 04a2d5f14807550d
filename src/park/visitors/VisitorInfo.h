#pragma once
#include <boost/describe.hpp>

#include "config/stations/StationType.h"
#include "core/systems/BaseInfo.h"
#include "engine/reactive/Reactive.h"
#include "park/characters/IPoolResetable.h"
#include "park/stations/IncomeSources.h"

class CharacterInfo;
class CharacterTubeInfo;
class EmojiOwnerInfo;
class PathMovementModule;
class SpeechBubble;
struct LevelChain;
struct Template;

// A guest, one of the park's customers (some are VIPs), and where it is on its way.
class VisitorInfo : public BaseInfo<VisitorInfo>, public IPoolResetable, public IMoneyParticleOwner {
public:
    static constexpr float VipMultiplier = 1.5f;

    float IncomeMultiplier = 1; // of all that it pays; a VIP from 1.5 on

    // Other parts of the same visitor.
    ::CharacterInfo* CharacterInfo = nullptr;
    ::CharacterTubeInfo* CharacterTubeInfo = nullptr;
    EmojiOwnerInfo* HappySlideEmojiInfo = nullptr; // shows any face, also the sad one at a full queue
    ::SpeechBubble* SpeechBubble = nullptr;
    ::PathMovementModule* PathMovementModule = nullptr;

    const Template* OriginPrefab = nullptr; // made from it, and pooled under it

    const ::LevelChain* LevelChain = nullptr; // its route, chosen behind the reception
    int CurrentChainStep = -1;                // the place on the route where it was last sent
    static constexpr int LeavingStep = 999;   // no place: to the exit

    Reactive<bool> CompletedWasCalled;
    bool WantsToBeDestroyed = false; // it leaves and takes no further service; others may set it, the park never does
    bool LastServedInstantly = false;
    Signal<> VisitorArgued; // at a queue that was too long

    void LeavePark(StationType from); // whatever is left of its route

    void Construct();
    static constexpr auto Inject = &VisitorInfo::Construct;

    bool IsVip() const { return IncomeMultiplier >= VipMultiplier; }
    Object* MoneyParticlePoint() const override;
    void PoolReset() override;
};
BOOST_DESCRIBE_STRUCT(VisitorInfo, (), (IncomeMultiplier))
