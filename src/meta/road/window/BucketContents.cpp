#include "meta/road/window/BucketContents.h"

#include <utility>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Image.h"
#include "engine/world/models/Model.h"
#include "meta/running/IdleCurrencyBalance.h"
#include "meta/running/IdleCurrencyController.h"

static const ContentKind<BucketContents> bucketContentsKind;

void BucketContents::Enable() {
    _enabled.Add(_needs->idleCurrencyController.IdleCurrency().Subscribe([this](double) {
        if (std::exchange(_shown, &Look()) == &Look()) return;
        if (auto* picture = Owner().Find<Image>()) picture->SetModel("models/" + Look().name);
        if (auto* model = Owner().Find<Model>()) model->Show(Look());
    }));
}

const RecipeName& BucketContents::Look() const {
    static constexpr double OverTheRim = 0.4; // of all that it holds
    const double amount = _needs->idleCurrencyController.IdleCurrency().Get();
    if (amount < 1) return _empty;
    return amount < OverTheRim * _needs->idleCurrencyBalance.MaxStorageCapacity().Get() ? _some : _full;
}
