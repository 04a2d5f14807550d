#include "progression/zones/StarSight.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "park/levels/Level.h"
#include "view/appearing/ObjectAnimator.h"

static const ContentKind<StarSight> starSightKind;

StarSight* StarSight::Of(const Level& level, int starLevel) {
    for (StarSight* sight : level.Owner().FindAllBelow<StarSight>())
        if (sight->_number == starLevel + 1) return sight;
    return nullptr;
}

void StarSight::ShowUpTo(const Level& level, int starLevel) {
    for (StarSight* sight : level.Owner().FindAllBelow<StarSight>())
        if (sight->_stars == 0 && sight->_number <= starLevel + 1) sight->Owner().SetActive(true);
}

void StarSight::Appear() {
    Owner().SetActive(true);
    if (ObjectAnimator* appearing = Owner().Find<ObjectAnimator>()) appearing->Play();
}
