/*
 * Adds the park's component types to the content kinds that the caller passes in. Unlike sources
 * that declare a static ContentKind, it registers nothing until AddParkKinds is called. A type
 * counts just for itself, so a component that content is to name needs its own line here or its
 * own ContentKind, as AerotubeStationInfo has.
 */
#include "core/GameKinds.h"
#include "engine/content/Templates.h"
#include "engine/motion/BezierPath.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "park/bar/SBarStation.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/BuildingInfo.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/CharacterProgressBar.h"
#include "park/characters/DialogueInfo.h"
#include "park/characters/EmojiOwnerInfo.h"
#include "park/employees/EmployeeInfo.h"
#include "park/employees/EmployeeSpawnInfo.h"
#include "park/employees/OutfitBuffInfluenceInfo.h"
#include "park/employees/PushableCharacterInfo.h"
#include "park/employees/UnpackingInfo.h"
#include "park/income/MoneyStationInfo.h"
#include "park/introduction/SWorldArrow.h"
#include "park/levels/CameraMovementBoundaries.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "park/offline/OfflineEarningController.h"
#include "park/offline/OfflineIncomePopup.h"
#include "park/queues/QueueInfo.h"
#include "park/reception/SReception.h"
#include "park/skins/SkinController.h"
#include "park/slides/SlideComponent.h"
#include "park/slides/SlideIncomeInfo.h"
#include "park/stations/SFirstVisitorAnimatedStation.h"
#include "park/stations/SVisitorLeaveOnServed.h"
#include "park/stations/StationInfo.h"
#include "park/tips/TipsInfo.h"
#include "park/tubes/CharacterTubeInfo.h"
#include "park/tubes/EmployeeTubeInfo.h"
#include "park/visitors/SpeechBubble.h"
#include "park/visitors/VisitorInfo.h"
#include "view/appearing/ObjectAnimator.h"

void AddParkKinds(Kinds& kinds) {
    kinds.Kind<CharacterAnimator>();
    kinds.Kind<CharacterInfo>();
    kinds.Kind<CharacterProgressBar>();
    kinds.Kind<DialogueInfo>();
    kinds.Kind<EmojiOwnerInfo>();
    kinds.Kind<CharacterTubeInfo>();
    kinds.Kind<VisitorInfo>();
    kinds.Kind<SpeechBubble>();
    kinds.Kind<EmployeeInfo>();
    // PooledEmployeeInfo and PlayerInfo are kinds of their own beside EmployeeInfo; the line for
    // one doesn't cover the others.
    kinds.Kind<PooledEmployeeInfo>();
    kinds.Kind<PlayerInfo>();
    kinds.Kind<EmployeeTubeInfo>();
    kinds.Kind<OutfitBuffInfluenceInfo>();
    kinds.Kind<UnpackingInfo>();
    kinds.Kind<PushableCharacterInfo>();

    kinds.Kind<Level>();
    kinds.Kind<LevelProgression>();
    kinds.Kind<LevelProgressionBuildingInfo>();
    kinds.Kind<CameraMovementBoundaries>();
    kinds.Kind<EmployeeSpawnInfo>();

    kinds.Kind<BuildingInfo>();
    kinds.Kind<BuildingComponent>();
    kinds.Kind<SlideComponent>();
    // The type is ConstSkinController, though the header is called SkinController.h.
    kinds.Kind<ConstSkinController>();
    kinds.Kind<QueueInfo>();
    kinds.Kind<StationInfo>();
    kinds.Kind<MoneyStationInfo>();
    kinds.Kind<SlideIncomeInfo>();
    kinds.Kind<TipsInfo>();
    // From here to WorldArrowInfo, no include bears the name of the type. The types come in
    // through other headers, so one that seems to match no line in this list may still be needed.
    kinds.Kind<ReceptionStationInfo>();
    kinds.Kind<VisitorLeaveOnServedInfo>();
    kinds.Kind<FirstVisitorAnimatedInfo>();
    kinds.Kind<BarStationInfo>();
    kinds.Kind<GameStartInfo>();
    kinds.Kind<JumpingEmployeeInfo>();
    kinds.Kind<WorldArrowInfo>();

    // Both halves of the offline income are listed, the controller and its popup, as each is a
    // component in its own right.
    kinds.Kind<OfflineEarningController>();
    kinds.Kind<OfflineIncomePopup>();
}
