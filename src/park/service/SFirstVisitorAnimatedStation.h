#pragma once
#include <boost/describe.hpp>
#include <string>

#include "core/systems/BaseSystem.h"

class StationInfo;
class Tweens;
class VisitorInfo;

// A spot where the visitor takes one pose while it is served: on a toilet, on a massage table.
class FirstVisitorAnimatedInfo : public BaseInfo<FirstVisitorAnimatedInfo> {
public:
    Ref<Object> AnimationPoint; // its place and turn
    bool HideSpeechBubble = false;
    std::string Animation; // "Sit" or "Massage"; another: stands there

    ::StationInfo* StationInfo = nullptr;

    void Construct();
    static constexpr auto Inject = &FirstVisitorAnimatedInfo::Construct;
};
BOOST_DESCRIBE_STRUCT(FirstVisitorAnimatedInfo, (), (AnimationPoint, HideSpeechBubble, Animation))

class SFirstVisitorAnimatedStation : public BaseSystem<FirstVisitorAnimatedInfo> {
private:
    void OnInfoRegistered(FirstVisitorAnimatedInfo& info) override;
    void OnVisitorArrived(VisitorInfo& visitor, const FirstVisitorAnimatedInfo& info) const;

    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
