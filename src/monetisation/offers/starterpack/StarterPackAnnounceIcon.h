#pragma once
#include "park/announcing/AnnounceIcon.h"

class StarterPackController;

// The picture on the button of the starter pack, which can't be used while that is under way.
class StarterPackAnnounceIcon : public AnnounceIcon {
public:
    using Super = AnnounceIcon;
    IAnnounceIconSource* GetSource() const override;
    void SetStartParams() override;
    void SetEndParams() override;

private:
    friend Container;
    struct Needs {
        StarterPackController& starterPackController;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(StarterPackAnnounceIcon, (AnnounceIcon), ())
