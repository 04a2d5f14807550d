/*
 * Puts all pieces into their start view before the first one plays, so that none shows up ahead of
 * its turn, then starts them one after another.
 */
#include "view/appearing/ObjectAnimator.h"

#include <numeric>

#include "core/systems/ParkSession.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Scene.h"

static const ContentKind<ObjectAnimator> objectAnimatorKind;

StartedTask ObjectAnimator::Play() { return In().tasks.Start("appear", _needs->parkSession.Token(), PlayPieces()); }

Task<> ObjectAnimator::PlayPieces() {
    for (const auto& piece : _sequence) piece->SetStartView();
    for (const auto& piece : _sequence) {
        if (piece->JoinInterval > 0) co_await Seconds{static_cast<double>(piece->JoinInterval)};
        piece->Play(_needs->tweens);
    }
}

// Intervals of 0, 0.3 and 0.2 give 0.5; how long the last piece itself takes isn't in it.
float ObjectAnimator::Length() const {
    return std::accumulate(_sequence.begin(), _sequence.end(), 0.f,
                           [](float sum, const auto& piece) { return sum + piece->JoinInterval; });
}
