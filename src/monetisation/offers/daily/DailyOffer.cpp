#include "monetisation/offers/daily/DailyOffer.h"

#include <spdlog/spdlog.h>

#include "analytics/events/PurchaseEvents.h"
#include "core/texts/TimeTexts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "monetisation/offers/OfferEvent.h"
#include "monetisation/offers/daily/DailyOfferPopup.h"
#include "monetisation/purchases/Purchases.h"
#include "monetisation/shop/window/ShopWindow.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/time/LocalDays.h"
#include "saves/time/SavedTimes.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"
#include "ui/screen/ScreenButton.h"

static const ContentKind<DailyOffer> dailyOfferKind;

namespace PrefKeys {
static const PrefKey<int> DailyOfferIconShown{"DailyOffer_IconShown"};
static const PrefKey<int> DailyOfferTakenToday{"DO_TakenToday"};               // 1: over, or none on this day
static const PrefKey<std::string> DailyOfferLastSession{"DO_LastSessionDate"}; // the first one of its day
} // namespace PrefKeys

void DailyOffer::Construct(const Purchases& purchases) {
    _lifetime.Add(purchases.Delivered.Subscribe([this](const StoreProduct& product) {
        if (product.id == Popup().ProductID()) EndForToday();
    }));
    _lifetime.Add(_button->Owner().Find<Button>()->Clicked.Subscribe([this] { OnOpenButtonClicked(); }));
}

const DailyOffer::SavedAs& DailyOffer::Saved() const {
    static const SavedAs own{PrefKeys::DailyOfferIconShown, PrefKeys::DailyOfferTakenToday,
                             PrefKeys::DailyOfferLastSession};
    return own;
}
std::string_view DailyOffer::PrefIconShownKey() const { return Saved().iconShown; }
bool DailyOffer::IsEnded() const { return _needs->prefsManager.GetInt(Saved().takenToday) == 1; }
DailyOfferPopup& DailyOffer::Popup() const { return _needs->mUI.GetWindow<DailyOfferPopup>(); }

void DailyOffer::Initialize() {
    Owner().SetActive(false);
    _lifetime.Add(FirstTrue(_needs->mUI.GetWindow<ShopWindow>().ChestsEnabled, [this] { LoadOffer(); }));
}

void DailyOffer::LoadOffer() {
    PrefsManager& prefs = _needs->prefsManager;
    const Clock& clock = _needs->clock;
    const PrefsManager::Batch together(prefs);
    if (ForgetWrongTime(prefs, clock, Saved().lastSession)) return BeginToday();
    const bool isFirstDay = !prefs.HasKey(Saved().lastSession);
    if (!isFirstDay && LoadDay(prefs, clock, Saved().lastSession).value_or(Today(clock)) >= Today(clock)) {
        if (!IsEnded()) StartOffer(LoadTime(prefs, clock, Saved().lastSession));
        return;
    }
    if (!isFirstDay) return BeginToday();
    SaveTime(prefs, clock, Saved().lastSession);
    prefs.SetInt(Saved().takenToday, 1);
}

void DailyOffer::BeginToday() {
    const PrefsManager::Batch together(_needs->prefsManager);
    SaveTime(_needs->prefsManager, _needs->clock, Saved().lastSession);
    _needs->prefsManager.SetInt(Saved().takenToday, 0);
    StartOffer(_needs->clock.Now());
}

void DailyOffer::StartOffer(Instant start) {
    _timerStartTime = start;
    Popup().SetOfferParams(start, OfferDuration); // a purchase may end it before it opens
    _button->_order = std::chrono::duration<double>(start.time_since_epoch()).count() + OfferDuration;
    _canShow = true;
    Owner().SetActive(true);
    Update(); // it may be over
    if (!IsEnded()) ShowAnnounceIconAsEvent(2);
}

void DailyOffer::Update() {
    const std::chrono::duration<float> elapsed = _needs->clock.Now() - _timerStartTime;
    if (elapsed.count() < 0 || elapsed.count() >= OfferDuration) return EndForToday();
    _timeLeftText->SetText(FormatTimeEV4Max2(OfferDuration - elapsed.count()));
}

void DailyOffer::EndForToday() {
    _needs->prefsManager.SetInt(Saved().takenToday, 1);
    _canShow = false;
    Owner().SetActive(false);
}

void DailyOffer::Show() {
    GameStartOffer::Show();
    OpenPopup([this] { Hidden.Raise(); });
}

void DailyOffer::OnOpenButtonClicked() {
    if (std::exchange(_isOpening, true)) return;
    _needs->purchaseEvents.OnIAPInteraction("main_screen", "Click", Popup().ProductID());
    const auto open = [this](const std::function<void()>& onFinished) {
        spdlog::info("Daily event started");
        OpenPopup([this, onFinished] {
            spdlog::info("Daily event ended");
            _isOpening = false;
            onFinished();
        });
    };
    _needs->queuedEventsController.AddEvent(
        std::make_shared<OfferEvent>(*this, QueuedEventType{"BuildingUnlocking", 115}, open));
}

void DailyOffer::OpenPopup(std::function<void()> onFinished) {
    DailyOfferPopup& popup = Popup();
    ShowAnnounceIconByWindow(popup);
    popup.SetOfferParams(_timerStartTime, OfferDuration);
    _popupDisposable.Clear();
    _popupDisposable.Add(popup.Finished.SubscribeOnce([onFinished = std::move(onFinished)] { onFinished(); }));
    popup.OpenByFade();
}
