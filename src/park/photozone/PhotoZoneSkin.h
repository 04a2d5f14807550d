#pragma once
#include "park/characters/CharacterAnimator.h"
#include "park/skins/StationSkin.h"

class MoneyStationInfo;
class PhotozoneStationInfo;
class QueueInfo;
class StationInfo;

// A look of a photo zone, which also changes where people stand and how they pose.
class PhotoZoneSkin : public StationSkin {
public:
    Ref<StationInfo> _station;
    Ref<MoneyStationInfo> _moneyStationInfo;
    Ref<PhotozoneStationInfo> _photozoneStation;
    Ref<Object> _visitorPoint, _employeePoint, _particleSpawnPoint;
    bool _changeQueue = false;
    Ref<QueueInfo> _queue; // feeds the spot then
    PhotozoneType Type = PhotozoneType::Mermaid;

    void Show(bool immediate) override;

private:
    void FollowQueue(QueueInfo& last);
    Subscriptions _untilFree;
};
BOOST_DESCRIBE_STRUCT(PhotoZoneSkin, (StationSkin),
                      (_station, _moneyStationInfo, _photozoneStation, _visitorPoint, _employeePoint,
                       _particleSpawnPoint, _changeQueue, _queue, Type))
