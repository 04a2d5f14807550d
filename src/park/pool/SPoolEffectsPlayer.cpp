#include "park/pool/SPoolEffectsPlayer.h"

#include "core/stats/LevelStats.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tweens.h"
#include "engine/world/models/Figure.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/CharacterTubeInfo.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/pool/Footprints.h"
#include "park/pool/PoolEffectsInfo.h"
#include "park/slides/SlideStationInfo.h"
#include "park/speech/EmojiOwnerInfo.h"
#include "park/stations/StationInfo.h"
#include "park/walking/PathMovementModule.h"

static const ContentKind<SPoolEffectsPlayer> sPoolEffectsPlayerKind;

void SPoolEffectsPlayer::OnInfoRegistered(VisitorInfo& visitor) {
    auto* effects = visitor.Owner().Find<PoolEffectsInfo>();
    if (!effects) return;
    visitor.LifetimeDisposables.Add(visitor.CharacterTubeInfo->State.Subscribe(
        [this, &visitor, effects](CharacterTubeState state) { PlayEffects(visitor, *effects, state); }));
}

void SPoolEffectsPlayer::PlayEffects(VisitorInfo& visitor, PoolEffectsInfo& effects, CharacterTubeState state) {
    std::erase_if(_sliding, [&effects](const auto& slider) { return slider.Get() == &effects; });
    if (effects.Ripples) effects.Ripples->SetActive(state == CharacterTubeState::Swimming);
    if (state == CharacterTubeState::Sliding) {
        _needs->tweens.Wait(static_cast<double>(_visitorSlideEmojiDelay))
            .Then([&visitor] { visitor.HappySlideEmojiInfo->ShowEmoji.Raise(EmojiType::Random); })
            .On(visitor.Owner());
        effects.StopTrail();
        _sliding.emplace_back(effects);
    } else if (state == CharacterTubeState::Swimming) {
        effects.StopTrail();
        LeavePrints(visitor, effects);
    } else if (state == CharacterTubeState::Falling) {
        OnFalling(visitor, effects, StationType::Slide, effects.SplashEffect, 0);
    } else if (state == CharacterTubeState::FallingByCannon) {
        OnFalling(visitor, effects, StationType::Cannon, effects.BigSplashEffect, 0.45f);
    }
}

// From its first bath on, at each step.
void SPoolEffectsPlayer::LeavePrints(const VisitorInfo& visitor, PoolEffectsInfo& effects) const {
    effects.WetSteps.Clear();
    if (effects._dummyMode) return;
    Animator& steps = *visitor.CharacterInfo->Animator->_animator;
    effects.WetSteps.Add(steps.OnMoment([this, &walker = visitor.Owner()](const std::string& moment) {
        if (moment == "LeftStep") _needs->footprints.Leave(walker, Footprints::Foot::Left);
        if (moment == "RightStep") _needs->footprints.Leave(walker, Footprints::Foot::Right);
    }));
}

void SPoolEffectsPlayer::OnFalling(VisitorInfo& visitor, PoolEffectsInfo& effects, StationType type,
                                   const PFXParams& splash, float aboveWater) {
    const StationInfo* station = visitor.CharacterInfo->CurrentStation;
    const auto* slide = station ? station->Owner().Find<SlideStationInfo>() : nullptr;
    const float delay =
        (slide ? slide->FallEffectDelay : 0.4f) / _needs->levelStats.Station(type).SpeedMultiplier.Get();
    const Vec3 offset = slide ? slide->FallEffectOffset : Vec3(0);
    const float height = _needs->mGame.LevelNow().WaterLevel + aboveWater;
    if (effects.WaterTrailEffect) effects.WaterTrailEffect->Stop();
    _needs->tweens.Wait(static_cast<double>(delay))
        .Then([this, &visitor, &splash, offset, height] {
            visitor.PathMovementModule->MoveAlong();
            Vec3 place = visitor.Owner().Position() + offset;
            place.y = height;
            const Vec3 size(visitor.Owner().FindBelow<Figure>()->_size);
            AddSplash({_needs->clock.GameTime(), &splash, place, visitor.Owner().LocalScale() * size});
        })
        .On(visitor.Owner());
}

void SPoolEffectsPlayer::AddSplash(const Splash& splash) {
    static constexpr double Longest = 2.5; // seconds
    std::erase_if(_splashes, [&](const Splash& before) { return before.at + Longest < splash.at; });
    _splashes.push_back(splash);
}

void SPoolEffectsPlayer::Show(double) {
    for (const Ref<PoolEffectsInfo>& slider : std::exchange(_sliding, {}))
        if (slider) slider->WaterTrailEffect = slider->WaterTrailPFX.Get(slider->Owner(), _needs->mPool);
    for (const Splash& splash : std::exchange(_splashes, {})) {
        auto& drops = splash.effect->GetWorldSpace(splash.place, Quat(1, 0, 0, 0), splash.scale, _needs->mPool);
        drops.Skip(_needs->clock.GameTime() - splash.at);
    }
}
