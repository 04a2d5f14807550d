#include "park/cannon/SCannonStation.h"

#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/world/models/Figure.h"
#include "engine/world/particles/ParticleSystem.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterInfo.h"
#include "park/slides/SlideStationInfo.h"
#include "park/stations/StationInfo.h"
#include "park/visitors/VisitorInfo.h"

static const ContentKind<CannonStationInfo> cannonStationInfoKind;
static const ContentKind<SCannonStation> sCannonStationKind;

void SCannonStation::OnInfoRegistered(CannonStationInfo& cannon) {
    StationInfo& spot = *cannon._slideStationInfo->StationInfo;
    cannon.LifetimeDisposables.Add(spot.VisitorServed.Subscribe([this, &cannon](VisitorInfo* visitor) {
        CharacterAnimator& animator = *visitor->CharacterInfo->Animator;
        auto* figure = visitor->Owner().FindBelow<Figure>();
        if (figure && cannon._insideDelay < cannon._startFlightDelay)
            _needs->tweens.Wait(static_cast<double>(cannon._insideDelay))
                .Then([figure] { figure->SetEnabled(false); })
                .On(visitor->Owner());
        _needs->tweens.Wait(static_cast<double>(cannon._startFlightDelay))
            .Then([&cannon, &animator, figure] {
                if (figure) figure->SetEnabled(true);
                animator.SetStartOfFlight();
                for (const Ref<ParticleSystem>& blast : cannon.Blast) blast->Play();
            })
            .On(visitor->Owner());
        _needs->tweens.Wait(static_cast<double>(cannon._endFlightDelay))
            .Then([&animator] { animator.SetEndOfFlight(); })
            .On(visitor->Owner());
    }));
}
