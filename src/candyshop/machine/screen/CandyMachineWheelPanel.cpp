/*
 * Shows the keys won as a row of icons and flies new ones into it. UpdateImmediate sets the row
 * and _cellPointer without motion. AnimateKey then takes the cell at the pointer and moves the
 * pointer on at once, so keys that are in the air together get cells of their own while there are
 * free ones.
 */
#include "candyshop/machine/screen/CandyMachineWheelPanel.h"

#include <algorithm>

#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Graphic.h"
#include "ui/base/FlyingElementsCanvas.h"
#include "ui/base/MUI.h"

static const ContentKind<CandyMachineWheelPanel> candyMachineWheelPanelKind;

void CandyMachineWheelPanel::Show(std::size_t key, bool isThere) const {
    static constexpr float Pale = 0.22f;
    _wheelKeys[key]->_tint.a = isThere ? 1 : Pale;
}

void CandyMachineWheelPanel::UpdateImmediate(int keyAmount) {
    _cellPointer = std::min(static_cast<std::size_t>(std::max(keyAmount, 0)), _wheelKeys.size() - 1);
    for (std::size_t i = 0; i < _wheelKeys.size(); ++i) {
        // AnimateKey's sequence belongs to this graphic. Left running, it would still light its
        // cell later, and a cell caught in mid-pop would keep the wrong size.
        _needs->tweens.Kill(*_wheelKeys[i]);
        _wheelKeys[i]->Owner().SetLocalScale(Vec3(1));
        Show(i, i < _cellPointer);
    }
}

Tween CandyMachineWheelPanel::AnimateKey(const Object& from) {
    static constexpr double Rise = 0.5, Flight = 1, Shrink = 0.1, Pop = 0.5, Rest = 0.2; // seconds
    // Keys beyond the end of the row all land in the last cell.
    const std::size_t cell = std::min(_cellPointer, _wheelKeys.size() - 1);
    ++_cellPointer;
    Graphic& place = *_wheelKeys[cell];
    PooledBehaviour& key =
        _needs->mPool.Get(_wheelKeyPrefab, {.parent = &_needs->mUI.FlyingElements().Owner(), .localScale = Vec3(0.5f)});
    key.Owner().SetPosition(from.Position());
    Tweens& tweens = _needs->tweens;
    // The flying key has a sequence of its own: it shrinks over the last 0.1 seconds of the flight
    // and goes back to the pool at 1.5 seconds.
    tweens.InOrder()
        .Append(tweens.Scale(key.Owner(), Vec3(1.3f), Rise))
        .Append(tweens.MoveInWorld(key.Owner(), place.Owner().Position(), Flight).With({Ease::InBack, 3}))
        .Insert(Rise + Flight - Shrink, tweens.Scale(key.Owner(), Vec3(0), Shrink))
        .Then([&key] { key.ReturnToPool(); })
        .On(key);
    // The caller gets the cell's sequence, which pauses for the same 1.5 seconds so that the cell
    // lights up as the key vanishes. With pop and rest it lasts 2.2 seconds.
    return tweens.InOrder()
        .Pause(Rise + Flight)
        .Call([this, cell] {
            Show(cell, true);
            _wheelKeys[cell]->Owner().SetLocalScale(Vec3(0.2f));
        })
        .Append(tweens.Scale(place.Owner(), Vec3(1), Pop).With({Ease::OutBack, 3}))
        .Pause(Rest)
        .On(place);
}
