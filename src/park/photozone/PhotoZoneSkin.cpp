#include "park/photozone/PhotoZoneSkin.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "park/income/MoneyStationInfo.h"
#include "park/photozone/SPhotozoneStation.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/QueueInfo.h"
#include "park/stations/StationInfo.h"

static const ContentKind<PhotoZoneSkin> photoZoneSkinKind;

void PhotoZoneSkin::Show(bool immediate) {
    if (_visitorPoint) _station->VisitorPoint = _visitorPoint;
    if (_employeePoint) _station->EmployeePoint = _employeePoint;
    if (_particleSpawnPoint) _moneyStationInfo->_moneyParticlePoint = _particleSpawnPoint;
    _photozoneStation->Type = Type;
    const Ref<QueueInfo> last = _station->QueueInfo;
    if (_changeQueue) _station->QueueInfo = _queue;
    StationSkin::Show(immediate);
    if (_station->QueueInfo != last) FollowQueue(*last);
}

// Nobody waits on where no spot is left. Switched off and on again, the spot is new to all rules, which then listen to
// its new queue; a visit ends first.
void PhotoZoneSkin::FollowQueue(QueueInfo& last) {
    if (_station->BuildingInfo->UnlockedStations(last) == 0)
        for (VisitorInfo* guest : std::vector(last.Queue.Items())) {
            last.Queue.Remove(guest);
            _station->QueueInfo->Queue.Add(guest);
        }
    _untilFree.Clear();
    _untilFree.Add(FirstTrue(_station->IsAvailable, [&station = *_station] {
        Object& spot = station.Owner();
        if (!spot.IsActiveItself()) return;
        if (station.QueueInfo->Queue.Empty()) station.NeedService.Set(false); // else a helper would wait for nobody
        spot.SetActive(false);
        spot.SetActive(true);
    }));
}
