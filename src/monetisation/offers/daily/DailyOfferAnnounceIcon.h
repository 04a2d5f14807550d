#pragma once
#include "park/announcing/AnnounceIcon.h"

// The picture on the button of the offer of the day.
class DailyOfferAnnounceIcon : public AnnounceIcon {
public:
    IAnnounceIconSource* GetSource() const override;
};
BOOST_DESCRIBE_STRUCT(DailyOfferAnnounceIcon, (AnnounceIcon), ())
