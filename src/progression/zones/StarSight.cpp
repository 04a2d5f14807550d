#include "progression/zones/StarSight.h"

#include "engine/content/ContentKind.h"
#include "view/appearing/ObjectAnimator.h"

static const ContentKind<StarSight> starSightKind;

void StarSight::Await(const Reactive<int>& starLevel, const Reactive<int>& stars) {
    const Reactive<int>& earned = _stars > 0 ? stars : starLevel;
    const int needed = _stars > 0 ? _stars : _number - 1; // levels are counted from 0
    if (earned.Get() >= needed) return Owner().SetActive(true);
    _coming.Add(First(
        earned, [needed](int now) { return now >= needed; }, [this](int) { Appear(); }));
}

void StarSight::Appear() {
    Owner().SetActive(true);
    if (ObjectAnimator* appearing = Owner().Find<ObjectAnimator>()) appearing->Play();
}
