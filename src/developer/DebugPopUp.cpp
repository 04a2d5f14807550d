#include "developer/DebugPopUp.h"

#include <spdlog/fmt/fmt.h>

#include "developer/AdvancedDebugSystem.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"
#include "saves/PrefsManager.h"
#include "saves/time/MTimer.h"

static const ContentKind<DebugPopUp> debugPopUpKind;

void DebugPopUp::Wake() {
    _lifetime.Add(_needs->advancedDebugSystem.CloseClicked.Subscribe([this] { Close(); }));
    _testCloudNumber->SetText(std::to_string(_needs->prefsManager.GetInt("Test_cloud_key")));
}

void DebugPopUp::Update() {
    _allGameTimeLabel->SetText(fmt::format("all game time: {:.2f}", _needs->mTimer.GetGameTime()));
}
