#include "monetisation/offers/daily/DailyOfferPopup.h"

#include <spdlog/spdlog.h>

#include "core/texts/TimeTexts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"

static const ContentKind<DailyOfferPopup> dailyOfferPopupKind;

void DailyOfferPopup::SetOfferParams(Instant dateTime, float duration) {
    _startTime = dateTime;
    _duration = duration;
    const auto products = Products();
    const auto day = std::chrono::floor<std::chrono::days>(_needs->clock.ToLocal(dateTime)).time_since_epoch().count();
    _buyButton->SetProductID(products[static_cast<std::size_t>(day) % products.size()]);
    Update();
}

void DailyOfferPopup::OnOpened() {
    OfferWindow::OnOpened();
    _received = false;
    _openedDisposable.Add(_buyButton->Purchased.SubscribeOnce([this] { _received = true; }));
}

void DailyOfferPopup::OnClosed() {
    OfferWindow::OnClosed();
    spdlog::debug("Execute finished {}", _received);
}

void DailyOfferPopup::Update() {
    const std::chrono::duration<float> elapsed = _needs->clock.Now() - _startTime;
    _timeLeftText->SetText(FormatTimeEV3(std::max(0.f, _duration - elapsed.count())));
}
