/*
 * Asks the attribution service where the player came from and saves the answer. Begin counts the
 * attempt and starts the query, and Read later waits for what is left of the delay and stores the
 * result. Begin must come first, since it sets the start time and decides whether Read does
 * anything.
 */
#include "start/loading/AttributionReader.h"

#include <spdlog/spdlog.h>

#include "core/texts/DoubleConverter.h"
#include "engine/content/Services.h"
#include "engine/frame/Clock.h"
#include "platform/attribution/IAttributionService.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

static const ServiceKind<AttributionReader> attributionReaderKind;

static constexpr int MostAttempts = 2;
static constexpr const char* Organic = "Organic";

void AttributionReader::Begin() {
    _start = _needs->clock.UnscaledTime();
    _attemptsBefore = _needs->prefsManager.GetInt(PrefKeys::AttrAttempts);
    _isDue = _needs->iAttributionService.IsConfigured() && _attemptsBefore < MostAttempts;
    if (!_isDue) return;
    // Counted before there is an answer, so a start that is broken off uses up an attempt too.
    // With 0 saved this start writes 1, the next one 2, and the third isn't due.
    _needs->prefsManager.SetInt(PrefKeys::AttrAttempts, _attemptsBefore + 1);
    _needs->iAttributionService.CheckForNewTrackingStatus();
}

Task<> AttributionReader::Read() {
    if (!_isDue) co_return;
    // Only the rest is waited for: begun at 2 and read at 7, it takes 3 more seconds; read at 11,
    // none.
    if (const double rest = _start + KnownAfter - _needs->clock.UnscaledTime(); rest > 0)
        co_await UnscaledSeconds{rest};
    const auto record = _needs->iAttributionService.Record();
    spdlog::warn("Att data:");
    if (!record) {
        spdlog::warn("Atrtribution null");
        Store(Organic, Organic, Organic);
    } else {
        for (const std::string& value : {record->network, record->campaign, record->creative})
            spdlog::warn("{}", value);
        if (!DoubleConverter::IsStringEqual(record->network, Organic)) {
            // A named source settles the matter, so the count jumps to its limit and later starts
            // don't ask again.
            _needs->prefsManager.SetInt(PrefKeys::AttrAttempts, MostAttempts);
            Store(record->network, record->campaign, record->creative);
        } else if (_attemptsBefore + 1 == MostAttempts) {
            Store(Organic, Organic, Organic);
        }
    }
    co_await Seconds{1};
}

void AttributionReader::Store(const std::string& network, const std::string& campaign, const std::string& creative) {
    const PrefsManager::Batch together(_needs->prefsManager);
    _needs->prefsManager.SetString(PrefKeys::AttrNetwork, network);
    _needs->prefsManager.SetString(PrefKeys::AttrCampaign, campaign);
    _needs->prefsManager.SetString(PrefKeys::AttrCreative, creative);
}
