#pragma once
#include "events/announcing/ActiveAnnouncePopup.h"
#include "events/announcing/ComingSoonPopup.h"

class Rect;

// The sweet bay has opened: what there is comes up piece by piece.
class CandyShopActiveAnnouncePopup : public ActiveAnnouncePopup {
public:
    using Super = ActiveAnnouncePopup;
    std::vector<Ref<Rect>> _elementsToScale; // in this order

    WindowType _windowType() const override { return {"CandyShopActiveAnnouncePopup"}; }

private:
    void FadeIn() override;
};
BOOST_DESCRIBE_STRUCT(CandyShopActiveAnnouncePopup, (ActiveAnnouncePopup), (_elementsToScale))

// It is closed.
class CandyShopEndAnnouncePopup : public AnnouncePopup {
public:
    using Super = AnnouncePopup;
    WindowType _windowType() const override { return {"CandyShopEndAnnouncePopup"}; }
};
BOOST_DESCRIBE_STRUCT(CandyShopEndAnnouncePopup, (), ())

// It opens soon.
class CandyShopComingSoonPopup : public ComingSoonPopup {
public:
    using Super = ComingSoonPopup;
    WindowType _windowType() const override { return {"CandyShopComingSoonPopup"}; }
    std::optional<QueuedEventType> QueuedAs() const override { return {{"CandyShopComingSoonPopup", 25}}; }
};
BOOST_DESCRIBE_STRUCT(CandyShopComingSoonPopup, (ComingSoonPopup), ())
