#include "park/introduction/GameStartInfo.h"

#include "engine/motion/Animator.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

bool GameStartInfo::IsEnded(const PrefsManager& prefs) { return prefs.HasKey(PrefKeys::GameStartIsEnded); }

Task<> JumpingEmployeeInfo::OnInfoEnable() {
    _animator->Play("Jump");
    LifetimeDisposables.Add(_animator->Moment.Subscribe([this](const std::string& moment) {
        if (moment == "Top") OnMaxJumpHeight.Raise();
    }));
    co_return;
}
