#pragma once
#include <boost/describe.hpp>

#include "core/systems/BaseInfo.h"
#include "engine/motion/Ease.h"
#include "engine/scene/Object.h"

class Animator;
class BuildingInfo;
class EmojiOwnerInfo;

// What the introduction needs of the first park.
class GameStartInfo : public BaseInfo<GameStartInfo> {
public:
    Ref<BuildingInfo> _receptionInfo, _slide;
    Ref<Object> _defaultEmployeePoint; // where somebody dozes

    // The camera glides from here to where the park is usually seen.
    Ref<Object> _startPoint;
    float zStandard = 0, zForNarrow = 0; // how far it starts away, on a screen of 9 : 16 and on one of 6 : 13
    float _maxOrthographicSize = 40, _startOrthographicSizeCoefficient = 1.1944f; // half of the height it sees first
    float _zoomDur = 1.35f;                                                       // seconds
    BezierEase _zoomEase = BezierEase::InOutSine;

    Signal<> EndTutorial; // the reception stands
};
BOOST_DESCRIBE_STRUCT(GameStartInfo, (),
                      (_receptionInfo, _slide, _defaultEmployeePoint, _startPoint, zStandard, zForNarrow,
                       _maxOrthographicSize, _startOrthographicSizeCoefficient, _zoomDur, _zoomEase))

// Somebody who jumps for joy.
class JumpingEmployeeInfo : public BaseInfo<JumpingEmployeeInfo> {
public:
    Ref<EmojiOwnerInfo> _emojiOwnerInfo;
    Ref<Animator> _animator;

    Signal<> OnMaxJumpHeight;

    Task<> OnInfoEnable() override;
};
BOOST_DESCRIBE_STRUCT(JumpingEmployeeInfo, (), (_emojiOwnerInfo, _animator))
