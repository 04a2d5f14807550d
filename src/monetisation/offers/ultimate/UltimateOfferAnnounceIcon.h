#pragma once
#include "park/announcing/AnnounceIcon.h"

class UltimateOfferController;

// The picture on the button of the ultimate offer.
class UltimateOfferAnnounceIcon : public AnnounceIcon {
public:
    using Super = AnnounceIcon;
    IAnnounceIconSource* GetSource() const override;

private:
    friend Container;
    struct Needs {
        UltimateOfferController& ultimateOfferController;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(UltimateOfferAnnounceIcon, (AnnounceIcon), ())
