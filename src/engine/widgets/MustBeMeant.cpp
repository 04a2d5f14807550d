#include "engine/widgets/MustBeMeant.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"

static const ContentKind<MustBeMeant> mustBeMeantKind;

MustBeMeant& MustBeMeant::Of(const Component& button) {
    auto* known = button.Owner().Find<MustBeMeant>();
    return known ? *known : button.Owner().Add<MustBeMeant>();
}

bool MustBeMeant::Holds(const Component& button) {
    const auto* known = button.Owner().Find<MustBeMeant>();
    return known && (!known->now || known->now());
}
