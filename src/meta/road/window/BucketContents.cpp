/*
 * Picks one of three looks from the amount in the bucket, and sets the image only when the pick
 * has changed.
 */
#include "meta/road/window/BucketContents.h"

#include <utility>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Image.h"
#include "meta/running/IdleCurrencyBalance.h"
#include "meta/running/IdleCurrencyController.h"

static const ContentKind<BucketContents> bucketContentsKind;

void BucketContents::Enable() {
    _enabled.Add(_needs->idleCurrencyController.IdleCurrency().Subscribe([this](double) {
        // Look returns one of the three fields by reference, so comparing addresses is enough.
        if (std::exchange(_shown, &Look()) == &Look()) return;
        Owner().Find<Image>()->SetModel("models/" + Look().name);
    }));
}

const RecipeName& BucketContents::Look() const {
    static constexpr double OverTheRim = 0.4; // of all that it holds
    const double amount = _needs->idleCurrencyController.IdleCurrency().Get();
    if (amount < 1) return _empty;
    // With a capacity of 100, 39 shows _some and 40 shows _full.
    return amount < OverTheRim * _needs->idleCurrencyBalance.MaxStorageCapacity().Get() ? _some : _full;
}
