#pragma once
#include "engine/scene/Object.h"
#include "park/announcing/AnnounceIcon.h"

// The picture on the button of an offer, which can't be used while that is under way.
template <class Offer, class Button>
class OfferAnnounceIcon : public AnnounceIcon {
public:
    using Super = AnnounceIcon;
    IAnnounceIconSource* GetSource() const override { return &_needs->offer; }
    void SetStartParams() override {
        AnnounceIcon::SetStartParams();
        Owner().template Find<Button>()->Lock();
    }
    void SetEndParams() override {
        AnnounceIcon::SetEndParams();
        Owner().template Find<Button>()->Unlock();
    }

private:
    friend Container;
    struct Needs {
        Offer& offer;
    };
    Given<Needs> _needs;
};
