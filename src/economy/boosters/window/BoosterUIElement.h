#pragma once
#include <boost/describe.hpp>

#include "economy/boosters/BoosterType.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "saves/cloud/ApprovedKeys.h"

class BoosterBase;
class BoosterUIMediator;
class Label;
class MBoosters;
class Object;
class PrefsManager;
class ScreenButton;
class Texts;

// The boosters of one kind on the main screen: there while one is in stock or works.
class BoosterUIElement : public Component, public IMakesKeys {
public:
    BoosterType _type = BoosterType::TimeAccelerator;
    Ref<ScreenButton> _button;
    Ref<Object> _name; // the timer takes its place
    Ref<::Label> _timer;
    Ref<Object> _amountBack;
    Ref<::Label> _amount;

    void Construct(MBoosters& boosters);
    static constexpr auto Inject = &BoosterUIElement::Construct;
    void Wake() override;
    void Update() override;

    void AddKeysTo(ApprovedKeys& keys) const override { keys.IntKeys.push_back(PlaceKey(_type)); }

private:
    void UpdateView();
    bool IsNew() const; // not looked at yet
    static std::string PlaceKey(BoosterType type);
    void KeepPlace();
    double Order() const;

    friend Container;
    struct Needs {
        const BoosterUIMediator& boosterUIMediator;
        Texts& texts;
        PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
    BoosterBase* _booster = nullptr;
    int _knownAmount = 0; // more are new to the player
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(BoosterUIElement, (), (_type, _button, _name, _timer, _amountBack, _amount))
