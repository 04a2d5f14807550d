#include "candyshop/visit/CoreCandyShopModule.h"

#include "candyshop/difficulty/CandyShopDifficulty.h"
#include "candyshop/progress/CandyShopProgress.h"
#include "candyshop/window/CandyShopAnnouncePopups.h"
#include "config/remote/MRemoteConfig.h"
#include "core/scenes/MSceneLoader.h"
#include "core/stats/AdditionalLevelKey.h"
#include "core/systems/ParkSession.h"
#include "engine/content/Services.h"
#include "park/levels/MGame.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "start/greetings/GameStartEventController.h"
#include "ui/base/MUI.h"

namespace RemoteKeys {
static const RemoteKey<std::string> CandyShopEventConfig{"candy_shop_event_config"};
static const RemoteKey<bool> UseCandyShop{"use_candy_shop"};
} // namespace RemoteKeys

using enum ChallengeEventState;

static const ServiceKind<CoreCandyShopModule, MCandyShopEvent> coreCandyShopModuleKind;

void CoreCandyShopModule::Construct(const MRemoteConfig& remotes, MGame& game, const MUI& ui) {
    if (!remotes.GetBooleanValue(RemoteKeys::UseCandyShop)) return;
    MakeTimer({.keys = {PeriodKey, PassedStatesKey}, .first = {std::chrono::minutes(2), {}}},
              remotes.GetRecord<GameEventConfig>(RemoteKeys::CandyShopEventConfig), IsLookedAt);
    MakeAnnouncer({ui.GetWindow<CandyShopActiveAnnouncePopup>(), ui.GetWindow<CandyShopEndAnnouncePopup>(),
                   IconShownKey, EndUntoldKey});
    _lifetimeDisposables.Add(Timer().StatePassedOffline.Subscribe([this](ChallengeEventState passed) {
        if (passed == Active) Timer().ForceOnlyState(Inactive); // nothing of that one is left for the next
    }));
    Follow([this](ChallengeEventState state) {
        _needs->candyShopProgress.OnStateChanged(state); // first: its end is told with the difficulty still known
        if (state == StartingSoon || state == Inactive) _needs->candyShopDifficulty.Forget();
    });
    game.GoesOnElsewhere = [this] { return GoBackThere(); };
}

// A period that ends on the way there ends for whoever comes back.
void CoreCandyShopModule::Travel() {
    EndChecker().Lock();
    EndChecker().Clear();
    TravelTo(SceneIndices::Event);
}

// Not where a link has just asked for something else: it would wait for ever, and the loading screen for it.
bool CoreCandyShopModule::GoBackThere() {
    const bool wasThere =
        _needs->prefsManager.GetInt(PrefKeys::LastAdditionalKeyType) == static_cast<int>(AdditionalLevelKeyType::Event);
    if (!wasThere || _needs->mSceneLoader.IsLeaving() || Timer().CurrentEventState().Get() != Active ||
        _needs->candyShopDifficulty.CurrentDifficulty() == Difficulty::None)
        return false;
    _needs->gameStartEventController.KillEvent();
    MSceneLoader& loader = _needs->mSceneLoader;
    ParkSession& session = _needs->parkSession; // both outlive this scene
    loader.LoadScene(SceneIndices::Event, {.fade = false, .onTransitionComplete = [&loader, &session] {
                                               session.BootstrapCanBeUnfaded.Raise();
                                               loader.HideScreen();
                                           }});
    return true;
}
