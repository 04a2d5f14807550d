#include "candyshop/progress/CandyShopRivals.h"

#include "candyshop/event/MCandyShopEvent.h"
#include "candyshop/progress/CandyShopProgress.h"
#include "engine/content/Services.h"
#include "engine/scene/Scene.h"

using enum ChallengeEventState;

static const ServiceKind<CandyShopRivals> candyShopRivalsKind;

void CandyShopRivals::Construct(MCandyShopEvent& event, const CandyShopProgress& progress) {
    _board.emplace(
        In().container, "config/rivals/CandyShop",
        MFakeLeaderBoard::Keys{"fake_leader_board_player_data_candy_shop", "fake_leader_board_data_candy_shop"},
        progress);
    event.Follow([this, &event](ChallengeEventState state) {
        if (state == Active) {
            Mark(_previousState == StartingSoon);
            _board->LoadSavedData(event.Timer().ActiveTiming());
        } else if (state != Undefined) {
            _board->ClearData();
        }
        _previousState = state;
    });
}
