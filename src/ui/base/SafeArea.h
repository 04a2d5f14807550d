#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Signal.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class SafeAreaHelper;

// Keeps a panel that covers the screen clear of cut-outs and of the banner ad.
class SafeArea : public Component {
public:
    bool _onlyTopEdge = false; // its lower left corner stays as designed

    Signal<> UpdatedSafeArea;

    void Construct(SafeAreaHelper& helper);
    static constexpr auto Inject = &SafeArea::Construct;
    void Wake() override;

    void UpdateSafeArea();

private:
    SafeAreaHelper* _helper = nullptr;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(SafeArea, (), (_onlyTopEdge))
