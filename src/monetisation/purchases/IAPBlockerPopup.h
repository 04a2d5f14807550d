#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"

class Clock;

// Covers everything while the store is asked. A store that doesn't answer can't hold the player for ever: what it sells
// comes when it answers.
class IAPBlockerPopup : public Component {
public:
    static constexpr bool IsPerScene = true;

    float _longestWait = 20; // seconds

    void Show() const;
    void Hide() const;
    void Enable() override;
    void Update() override;

private:
    friend Container;
    struct Needs {
        const Clock& clock;
    };
    Given<Needs> _needs;
    double _shownAt = 0; // unscaled time
};
BOOST_DESCRIBE_STRUCT(IAPBlockerPopup, (), (_longestWait))
