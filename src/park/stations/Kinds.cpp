/*
 * Registers the component types of the special stations, and then those of skins and of appearing,
 * with the Kinds it is given. StationInfo, BuildingInfo and QueueInfo are not in this list: each
 * has a static ContentKind in its own source.
 */
#include "core/GameKinds.h"
#include "engine/content/Templates.h"
#include "engine/motion/Animator.h"
#include "engine/world/particles/ParticleSystem.h"
#include "park/carousel/CarouselBuildingInfo.h"
#include "park/income/MoneyStationInfo.h"
#include "park/jacuzzi/JacuzziStationInfo.h"
#include "park/photozone/SPhotozoneStation.h"
#include "park/props/CleanParticles.h"
#include "park/skins/PhotoZoneSkin.h"
#include "park/skins/SkinController.h"
#include "park/skins/SkinsInfo.h"
#include "park/slides/SlideCannonTransporter.h"
#include "park/slides/SlideIncomeInfo.h"
#include "park/slides/SlideStationInfo.h"
#include "park/stations/LimitedUsesStationInfo.h"
#include "park/sunbeds/SunbedStationInfo.h"
#include "park/tubes/Tube.h"
#include "park/tubes/TubeBuildingInfo.h"
#include "park/tubes/TubeStationInfo.h"
#include "view/appearing/ObjectAnimator.h"

// Nothing is kept here: each type goes straight to the caller's Kinds as a template argument.
void AddStationKinds(Kinds& kinds) {
    kinds.Kind<Tube>();
    kinds.Kind<TubeBuildingInfo>();
    kinds.Kind<TubeStationInfo>();
    kinds.Kind<SlideStationInfo>();
    kinds.Kind<SlideCannonTransporter>();
    kinds.Kind<CleanParticles>();
    kinds.Kind<LimitedUsesStationInfo>();
    kinds.Kind<SunbedStationInfo>();
    kinds.Kind<JacuzziStationInfo>();
    kinds.Kind<CarouselStationInfo>();
    kinds.Kind<CarouselBuildingInfo>();
    kinds.Kind<PhotozoneStationInfo>();

    // From here on the types are about looks rather than about how a station serves.
    kinds.Kind<SkinsInfo>();
    kinds.Kind<StationSkin>();
    kinds.Kind<MultiMeshSkin>();
    kinds.Kind<PhotoZoneSkin>();
    kinds.Kind<SelectionSkinController>();
    // The type that StationInfo refers to as its UnlockAnimator.
    kinds.Kind<ObjectAnimator>();
}
