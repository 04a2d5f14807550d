#pragma once
#include "park/announcing/AnnounceIcon.h"

// The picture on the button of the offer of the day, which can't be used while that is under way.
class DailyOfferAnnounceIcon : public AnnounceIcon {
public:
    IAnnounceIconSource* GetSource() const override;
    void SetStartParams() override;
    void SetEndParams() override;
};
BOOST_DESCRIBE_STRUCT(DailyOfferAnnounceIcon, (AnnounceIcon), ())
