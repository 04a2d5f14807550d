#include "rewards/travelbox/window/TravelBoxInfoElement.h"

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "rewards/boxes/opening/LootBoxScreen.h"
#include "rewards/travelbox/TravelBox.h"
#include "rewards/travelbox/window/TravelBoxInfoPopup.h"

static const ContentKind<TravelBoxInfoElement> travelBoxInfoElementKind;

void TravelBoxInfoElement::Construct() {
    _lifetime.Add(Owner().FindAbove<LootBoxScreen>()->BoxAppeared.Subscribe([this](LootBoxType type) {
        Owner().SetActive(type == LootBoxType::travel);
        if (type == LootBoxType::travel) Show();
    }));
}

void TravelBoxInfoElement::Wake() {
    _lifetime.Add(
        _infoButton->Clicked.Subscribe([this] { TravelBoxInfoPopup::Show(_needs->baseUI, _needs->travelBox); }));
}

void TravelBoxInfoElement::Show() {
    const TravelBox& box = _needs->travelBox;
    _levelLabel->SetText(_needs->texts.Get("Level {0}", box.CurrentLevel() + 1));
    _progressLabel->SetText(box.ProgressText(_needs->texts));
    _progressBar->_fill = box.Fill();
    _needs->tweens.Kill(Owner());
    _needs->tweens.Scale(Owner(), Vec3(1), 0.5).From(Vec3(0)).After(0.5).With(Ease::OutBack);
}
