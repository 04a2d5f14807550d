/*
 * Starts the jump as the info is enabled and passes on the animation's Top moment as
 * OnMaxJumpHeight, at which SGameStart raises an emoji; other moments are ignored.
 */
#include "park/introduction/GameStartInfo.h"

#include "engine/content/ContentKind.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Object.h"
#include "park/speech/EmojiOwnerInfo.h"
#include "park/stations/BuildingInfo.h"

static const ContentKind<GameStartInfo> gameStartInfoKind;
static const ContentKind<JumpingEmployeeInfo> jumpingEmployeeInfoKind;

Task<> JumpingEmployeeInfo::OnInfoEnable() {
    _animator->Play("Jump");
    LifetimeDisposables.Add(_animator->OnMoment([this](const std::string& moment) {
        if (moment == "Top") OnMaxJumpHeight.Raise();
    }));
    co_return;
}
