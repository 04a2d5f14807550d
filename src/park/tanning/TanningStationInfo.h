#pragma once
#include "core/systems/BaseInfo.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Math.h"
#include "park/selfservice/SelfService.h"

class Animator;
class ContentCheck;
class ParticleSystem;

// A booth with a sun of its own. Who comes out of it is tanned.
class TanningStationInfo : public BaseInfo<TanningStationInfo>, public SelfService {
public:
    Ref<Animator> BoothAnimator; // has a state "Open"
    Ref<Object> Booth;           // throbs while somebody is inside
    Ref<Object> VisitorStandPoint;
    bool DisableRenderer = false;      // nobody is seen inside
    Color TannedMaterial{1, 1, 1, 1};  // what the skin is multiplied by
    Ref<ParticleSystem> OnCompleteVfx; // as a visitor comes out
    Ref<Object> OnActiveObject;        // shows while the sun shines

    Tween Throbbing;

    void CheckSettings(const ContentCheck& check) const;
    void Construct() { BindTo(Owner()); }
    static constexpr auto Inject = &TanningStationInfo::Construct;
};
BOOST_DESCRIBE_STRUCT(TanningStationInfo, (SelfService),
                      (BoothAnimator, Booth, VisitorStandPoint, DisableRenderer, TannedMaterial, OnCompleteVfx,
                       OnActiveObject))
