/*
 * Finds or adds the component that tells a button's present meaning. After Of has added one, its
 * function must be set before Now calls it.
 */
#include "engine/widgets/ChangesMeaning.h"

#include "engine/scene/Object.h"

ChangesMeaning& ChangesMeaning::Of(const Component& button) {
    auto* known = button.Owner().Find<ChangesMeaning>();
    return known ? *known : button.Owner().Add<ChangesMeaning>();
}

int ChangesMeaning::Now(const Component& button) {
    const auto* known = button.Owner().Find<ChangesMeaning>();
    return known ? known->now() : 0;
}
