#pragma once
#include <boost/describe.hpp>
#include <optional>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "engine/scene/Math.h"
#include "engine/widgets/Anchors.h"

class Screen;

// Puts a widget elsewhere in a wide window, where a park has woods to its left and right, or gives it another size
// or more columns there.
class WidePlace : public Component {
public:
    Anchors _anchors;
    Vec2 _position{0};
    std::optional<Vec2> _size;   // the same unless given,
    std::optional<int> _columns; // as those of the grid on it

    void Construct();
    static constexpr auto Inject = &WidePlace::Construct;
    bool IsInUse() const; // now
    static bool IsWide(Vec2 window);

private:
    friend Container;
    struct Needs {
        const Screen& screen;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(WidePlace, (), (_anchors, _position, _size, _columns))
