#include "park/photozone/SharkSkin.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/world/models/IdleMotion.h"
#include "park/income/MoneyStationInfo.h"
#include "park/photozone/SPhotozoneStation.h"
#include "park/skins/SkinController.h"
#include "park/stations/StationInfo.h"

static const ContentKind<SharkSkin> sharkSkinKind;

static constexpr float Wild = 270, Calm = 100;

void SharkSkin::Wake() {
    if (const auto* controller = Owner().FindAbove<SkinController>())
        _lifetime.Add(controller->EventSkinApplied.Subscribe([this, controller] {
            if (!controller->CurrentSkin().IsFree) SetSpeed(Calm);
        }));
}

void SharkSkin::Show(bool immediate) {
    PhotoZoneSkin::Show(immediate);
    SetSpeed(Wild);
}

void SharkSkin::SetSpeed(float speed) const { _rotateAround->_spin.y = speed; }
