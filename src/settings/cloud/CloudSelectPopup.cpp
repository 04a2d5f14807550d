/*
 * Puts the copy in the cloud next to this device's park and reports which one the player picks.
 * Init fills in both sides, the buttons work from OnOpened on, and Choose raises Finished with the
 * answer before the window fades.
 */
#include "settings/cloud/CloudSelectPopup.h"

#include "config/GameConfig.h"
#include "core/stats/GameStats.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "saves/time/SavedTimes.h"

static const ContentKind<CloudSelectPopup> cloudSelectPopupKind;

static std::string ShortDate(Texts& texts, LocalInstant moment) {
    const std::chrono::year_month_day date(std::chrono::floor<std::chrono::days>(moment));
    // Pads to two digits: 7 March gives 07 and 03.
    const auto twoDigits = [](auto part) { return fmt::format("{:02}", static_cast<unsigned>(part)); };
    return texts.Get("ShortDate", twoDigits(date.day()), twoDigits(date.month()), static_cast<int>(date.year()));
}

void CloudSelectPopup::Init(const std::string& date, int level) {
    const Instant moment = ParseToTime(_needs->clock, date);
    // Goes through local time, since near midnight the day can differ from the saved one.
    _cloudTime->SetText(_needs->texts.Get("cloud_entry", ShortDate(_needs->texts, _needs->clock.ToLocal(moment))));
    ShowPark(level, *_cloudLevel, *_cloudPark);
    ShowPark(_needs->gameStats.LevelNumber(), *_localLevel, *_localPark);
}

void CloudSelectPopup::ShowPark(int level, Label& name, Image& picture) const {
    // Parks count from 0 but show from 1: level 0 reads as 1, while its config is looked up with
    // 0.
    name.SetText(_needs->texts.Get("cloud_level", level + 1));
    picture.SetModel(_needs->gameConfig.GetLevelConfig(level)._levelSprite.name);
}

void CloudSelectPopup::OnOpened() {
    Window::OnOpened();
    _openedDisposable.Add(_cloudButton->Clicked.Subscribe([this] { Choose(true); }));
    _openedDisposable.Add(_localButton->Clicked.Subscribe([this] { Choose(false); }));
}

void CloudSelectPopup::Choose(bool cloud) {
    // Drops both buttons first, so that a second click during the fade can't raise another answer.
    _openedDisposable.Clear();
    Finished.Raise(cloud);
    CloseByFade();
}
