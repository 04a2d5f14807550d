#include "candyshop/machine/wheel/WheelLamp.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"

static const PictureKind<WheelLamp> wheelLampKind;

void WheelLamp::Switch(bool lampOn) const {
    _lampOn->SetActive(lampOn);
    _lampOff->SetActive(!lampOn);
}
