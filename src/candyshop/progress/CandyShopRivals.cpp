/*
 * Runs the leaderboard alongside the candy event. It is loaded when the event becomes Active and
 * cleared in the other states, except Undefined. The player's place is saved apart from the board
 * on progress.Ending, so LastPlace can still tell it after the board is cleared.
 */
#include "candyshop/progress/CandyShopRivals.h"

#include "candyshop/event/MCandyShopEvent.h"
#include "candyshop/progress/CandyShopProgress.h"
#include "engine/content/Services.h"
#include "engine/scene/Scene.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"

using enum ChallengeEventState;

static const ServiceKind<CandyShopRivals> candyShopRivalsKind;

namespace PrefKeys {
static const PrefKey<int> CandyShopLastPlace{"CandyShopLastPlace"};
static const PrefKey<std::string> CandyShopPlayer{"fake_leader_board_player_data_candy_shop"},
    CandyShopRivals{"fake_leader_board_data_candy_shop"};
} // namespace PrefKeys

void CandyShopRivals::Construct(MCandyShopEvent& event, CandyShopProgress& progress, PrefsManager& prefs) {
    _prefs = &prefs;
    // The board is built before the handlers below are attached, as they use it without checking.
    _board.emplace(In().container, "config/rivals/CandyShop",
                   MFakeLeaderBoard::Keys{PrefKeys::CandyShopPlayer, PrefKeys::CandyShopRivals}, progress);
    _lifetime.Add(progress.Ending.Subscribe([this, &event] {
        _board->LoadSavedData(event.Timer()); // it may have ended while nobody played
        _prefs->SetInt(PrefKeys::CandyShopLastPlace, _board->PlaceOfPlayer());
    }));
    event.Follow([this, &event](ChallengeEventState state) {
        if (state == Active) {
            // Marked only if the start was seen from StartingSoon. When the game is launched into
            // a running event, the previous state is Undefined and the mark goes off.
            Mark(_previousState == StartingSoon);
            _board->LoadSavedData(event.Timer());
        } else if (state != Undefined) {
            _board->ClearData();
        }
        // Comes last, because the Active branch compares with the state before this one. Undefined
        // is remembered too.
        _previousState = state;
    });
}

int CandyShopRivals::LastPlace() const { return _prefs->GetInt(PrefKeys::CandyShopLastPlace); }
