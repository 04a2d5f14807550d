#include "rewards/travelbox/TravelBoxButton.h"

#include <spdlog/fmt/fmt.h>

#include "config/remote/MRemoteConfig.h"
#include "core/texts/Texts.h"
#include "core/texts/TimeTexts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/WidgetMotion.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "rewards/travelbox/TravelBox.h"
#include "rewards/travelbox/window/TravelBoxInfoPopup.h"

static const ContentKind<TravelBoxButton> travelBoxButtonKind;

static constexpr double FillTime = 0.4;

void TravelBoxButton::OnShopOpened() { Owner().SetActive(_needs->mRemoteConfig.GetBooleanValue("use_travel_box")); }
bool TravelBoxButton::HasActiveOffer() const { return IsActive() && _needs->travelBox.IsAvailable(); }

void TravelBoxButton::Subscribe() {
    TravelBox& box = _needs->travelBox;
    _lockedButton->SetActive(false);
    if (!box.Load()) return _rewardedButton->Owner().SetActive(false);
    _openedDisposable.Add(_infoButton->Clicked.Subscribe([this] { _needs->travelBoxInfoPopup().ShowLevels(); }));
    _openedDisposable.Add(box.Changed.Subscribe([this] { UpdateButtonVisual(); }));
    _openedDisposable.Add(box.BoxClosed.Subscribe([this](bool) { UpdateProgressBar(false); }));
    _rewardedButton->Initialize([&box] { box.GiveReward(); });
    box.Look();
    UpdateProgressBar(true);
}
