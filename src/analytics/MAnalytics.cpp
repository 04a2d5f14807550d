#include "analytics/MAnalytics.h"

static EventQueue& QueueOf(MAnalytics& all) { return all; }

MAnalytics::MAnalytics()
    : ProgressEvents(QueueOf(*this)),
      WindowEvents(QueueOf(*this)),
      EconomyEvents(QueueOf(*this)),
      PurchaseEvents(QueueOf(*this)),
      AdEvents(QueueOf(*this)),
      MetaEvents(QueueOf(*this)),
      OutfitEvents(QueueOf(*this)),
      LiveEvents(QueueOf(*this)),
      CandyShopEvents(QueueOf(*this)) {}
