#pragma once
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "analytics/events/EventParameter.h"

class AttributionWrapper;
class Clock;
class IAdService;
class IProductCatalogue;
class InstallReports;
class MAdsData;
class PrefsManager;

struct CachedEvent {
    std::string name;
    EventParameters parameters;
};

// What some events tell beside what they are called with, and who else hears of them.
struct EventSurroundings {
    const Clock& clock;
    const PrefsManager& prefsManager;
    const IProductCatalogue& products;
    const IAdService& iAdService;
    MAdsData& mAdsData;
    InstallReports& installReports;
    AttributionWrapper& attributionWrapper;
};

// Where events wait for the next frame.
class EventQueue {
public:
    void QueueEvent(std::string_view name, EventParameters parameters = {});
    std::vector<CachedEvent> TakeCachedEvents() { return std::exchange(_cachedEvents, {}); }

    // Nobody until the game starts: a window by itself has none.
    const EventSurroundings* surroundings = nullptr;

private:
    std::vector<CachedEvent> _cachedEvents;
};
