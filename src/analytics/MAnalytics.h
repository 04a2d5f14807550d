#pragma once
#include "analytics/events/AdEvents.h"
#include "analytics/events/CandyShopEvents.h"
#include "analytics/events/EconomyEvents.h"
#include "analytics/events/LiveEvents.h"
#include "analytics/events/MetaEvents.h"
#include "analytics/events/OutfitEvents.h"
#include "analytics/events/ProgressEvents.h"
#include "analytics/events/PurchaseEvents.h"
#include "analytics/events/WindowEvents.h"

// Analytics (telemetry): tells the studio how the game is played, with a call for each event of the catalogue. They
// never fail and never wait; EventDelivery takes them away once a step. Whoever reports one kind of events asks the
// container for that part of the catalogue alone, such as AdEvents.
class MAnalytics : public EventQueue,
                   public ProgressEvents,
                   public WindowEvents,
                   public EconomyEvents,
                   public PurchaseEvents,
                   public AdEvents,
                   public MetaEvents,
                   public OutfitEvents,
                   public LiveEvents,
                   public CandyShopEvents {
public:
    MAnalytics();
};
