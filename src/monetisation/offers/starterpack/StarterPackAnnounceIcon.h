#pragma once
#include "park/announcing/AnnounceIcon.h"

class StarterPackController;

// The picture on the button of the starter pack.
class StarterPackAnnounceIcon : public AnnounceIcon {
public:
    using Super = AnnounceIcon;
    IAnnounceIconSource* GetSource() const override;

private:
    friend Container;
    struct Needs {
        StarterPackController& starterPackController;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(StarterPackAnnounceIcon, (AnnounceIcon), ())
