#include "park/photozone/PhotoZoneSkin.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "park/income/MoneyStationInfo.h"
#include "park/photozone/SPhotozoneStation.h"
#include "park/stations/StationInfo.h"

static const ContentKind<PhotoZoneSkin> photoZoneSkinKind;

void PhotoZoneSkin::Show(bool immediate) {
    if (_visitorPoint) _station->VisitorPoint = _visitorPoint;
    if (_employeePoint) _station->EmployeePoint = _employeePoint;
    if (_particleSpawnPoint) _moneyStationInfo->_moneyParticlePoint = _particleSpawnPoint;
    _photozoneStation->Type = Type;
    StationSkin::Show(immediate);
}
