/*
 * Checks a slide's animation setting and finds the infos beside it on its object.
 */
#include "park/slides/SlideStationInfo.h"

#include "engine/content/ContentKind.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Object.h"
#include "park/income/SlideIncomeInfo.h"
#include "park/slides/SlideCannonTransporter.h"
#include "park/stations/StationInfo.h"

static const ContentKind<SlideStationInfo> slideStationInfoKind;

void SlideStationInfo::CheckSettings(const ContentCheck& check) const {
    if (Animator) Animator->CheckState(check, AnimationName, "/AnimationName");
}

void SlideStationInfo::Construct() {
    StationInfo = Owner().Find<::StationInfo>();
    // An income info chosen in the settings is kept; only a missing one is looked up.
    if (!SlideIncomeInfo) SlideIncomeInfo = Owner().Find<::SlideIncomeInfo>();
}
