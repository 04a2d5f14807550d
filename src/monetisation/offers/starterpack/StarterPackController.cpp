#include "monetisation/offers/starterpack/StarterPackController.h"

#include <algorithm>

#include "analytics/events/PurchaseEvents.h"
#include "engine/content/Services.h"
#include "engine/scene/Scene.h"
#include "engine/world/Application.h"
#include "monetisation/offers/OfferEvent.h"
#include "monetisation/offers/starterpack/StarterPackWindow.h"
#include "monetisation/purchases/Purchases.h"
#include "monetisation/shop/window/ShopWindow.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/time/LocalDays.h"
#include "saves/time/SavedTimes.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"

static const ServiceKind<StarterPackController> starterPackControllerKind;

namespace PrefKeys {
static const PrefKey<int> StarterPackIconShown{"StarterPackController_IconShown"};
static const PrefKey<std::string> StarterPackTimer{"starter_pack_timer"}; // its start; then "Done"
static const PrefKey<std::string> StarterPackLastShown{"starte_pack_last_shown_date"};
} // namespace PrefKeys

static constexpr const char* Done = "Done";
static constexpr const char* WindowName = "StarterPackWindow";

void StarterPackController::Construct(const Purchases& purchases, const Application& application) {
    _lifetime.Add(purchases.Delivered.Subscribe([this](const StoreProduct& product) {
        if (product.id == StarterPackProductID) DisposeOffer();
    }));
    _lifetime.Add(application.Paused.Subscribe([this](bool isPaused) {
        if (!isPaused && LeftTime.Get() >= 0)
            LeftTime.Set(std::max(TimeLeft().value_or(0), 0.)); // it went on meanwhile
    }));
}

std::vector<GameStartEventType> StarterPackController::SkipIfShown() const {
    return {GameStartEventType::UltimateOffer, GameStartEventType::DailyOffer};
}
std::string_view StarterPackController::PrefIconShownKey() const { return PrefKeys::StarterPackIconShown; }
bool StarterPackController::IsEnded() const {
    return _needs->prefsManager.GetString(PrefKeys::StarterPackTimer) == Done;
}

std::optional<double> StarterPackController::TimeLeft() const {
    const auto start = LoadJsonTime(_needs->prefsManager, _needs->clock, PrefKeys::StarterPackTimer);
    if (!start) return {};
    const std::chrono::duration<double> elapsed = _needs->clock.Now() - start->moment;
    return SecondsIn7Days - std::max(elapsed.count(), 0.); // the clock may have been set back
}

void StarterPackController::Initialize() {
    if (IsEnded()) return;
    const auto left = TimeLeft();
    if (!left) {
        _lifetime.Add(FirstTrue(_needs->mUI.GetWindow<ShopWindow>().ChestsEnabled, [this] { StartOffer(); }));
        return;
    }
    if (*left <= 0) return;
    LeftTime.Set(*left);
    CountDown();
    if (IsControlEnabled())
        _canShow = true; // among the greetings
    else
        StartOffer();
}

void StarterPackController::StartOffer() {
    LoadWindowWithAnnounce();
    _canShow = true;
    In().tasks.Start("offer the starter pack", In().life.Token(), AutoOpen());
}

// Once a day, unless the player has never seen it.
Task<> StarterPackController::AutoOpen() {
    co_await Seconds{1};
    co_await UntilScreenIsFree(In());
    const auto shown = LoadJsonDay(_needs->prefsManager, _needs->clock, PrefKeys::StarterPackLastShown);
    const bool hasBegun = _needs->prefsManager.HasKey(PrefKeys::StarterPackTimer);
    if (IsEnded() || (hasBegun && shown && *shown >= Today(_needs->clock))) co_return;
    SaveShownToday();
    OpenWindow();
}

void StarterPackController::Show() {
    GameStartOffer::Show();
    _needs->queuedEventsController.Mediator.AddToExceptions<StarterPackWindow>(1);
    OpenWithAnnounce();
}

void StarterPackController::SaveShownToday() const {
    const Clock& clock = _needs->clock;
    _needs->prefsManager.SetString(PrefKeys::StarterPackLastShown, ToJsonTime(clock, GetThatDay(clock, clock.Now())));
}

StarterPackWindow& StarterPackController::LoadedWindow() {
    if (!_window) _window = dynamic_cast<StarterPackWindow&>(_needs->mUI._windowLoaderModule.GetWindow(WindowName));
    return *_window;
}

void StarterPackController::LoadWindowWithAnnounce() {
    if (!_window) ShowAnnounceIconByWindow(LoadedWindow());
}

void StarterPackController::OpenWithAnnounce() {
    LoadWindowWithAnnounce();
    SaveShownToday();
    OpenWindow();
}

void StarterPackController::OpenWindow() {
    _opened.Clear();
    _opened.Add(LoadedWindow().Finished.SubscribeOnce([this] { Hidden.Raise(); }));
    LoadedWindow().OpenByFade();
}

void StarterPackController::OpenWindowFromButton() {
    _needs->purchaseEvents.OnIAPInteraction("main_screen", "Click", StarterPackProductID);
    OpenWindow();
}

void StarterPackController::MarkAsStarted() {
    if (_needs->prefsManager.HasKey(PrefKeys::StarterPackTimer)) return;
    SaveJsonTime(_needs->prefsManager, _needs->clock, PrefKeys::StarterPackTimer);
    LeftTime.Set(SecondsIn7Days);
    CountDown();
}

void StarterPackController::CountDown() { In().tasks.Start("starter pack", In().life.Token(), CountDownEachSecond()); }

Task<> StarterPackController::CountDownEachSecond() {
    while (LeftTime.Get() >= 0) {
        co_await Seconds{1};
        if (LeftTime.Get() < 0) co_return; // bought meanwhile
        LeftTime.Set(LeftTime.Get() - 1);
    }
    DisposeOffer();
}

void StarterPackController::DisposeOffer() {
    _needs->prefsManager.SetString(PrefKeys::StarterPackTimer, Done);
    _canShow = false;
    LeftTime.Set(-1);
    const auto unload = [this] { _needs->mUI._windowLoaderModule.UnloadWindow(WindowName, 2); };
    if (_window && _window->IsInUse())
        _lifetime.Add(_window->Finished.SubscribeOnce(unload));
    else
        unload();
}
