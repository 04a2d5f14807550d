#include "park/pool/SplashPlayer.h"

#include "engine/content/ContentKind.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Object.h"

static const ContentKind<SplashPlayer> splashPlayerKind;

void SplashPlayer::Enable() {
    _moments.Add(Owner().Find<Animator>()->OnMoment([this](const std::string& moment) {
        if (moment == "Splash") _splash.GetWithoutParent(Owner(), _needs->mPool);
    }));
}
