#pragma once
#include "park/announcing/AnnounceIcon.h"

// The picture on the button of an offer.
template <class Offer>
class OfferAnnounceIcon : public AnnounceIcon {
public:
    using Super = AnnounceIcon;
    IAnnounceIconSource* GetSource() const override { return &_needs->offer; }

private:
    friend Container;
    struct Needs {
        Offer& offer;
    };
    Given<Needs> _needs;
};
