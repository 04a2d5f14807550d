#pragma once
#include <memory>

#include "engine/reactive/Reactive.h"
#include "engine/scene/Component.h"

class LevelUpgradeScreen;
class MPiggyBank;
class MRemoteConfig;
class MUI;
class MiniPiggyBankView;
class ParkSession;
class PiggyBankShopPanel;
class PurchaseEvents;

// Brings the piggy bank into the windows and takes it out again, and opens its own now and then.
class PiggyBankUIMediator : public Component {
public:
    void Wake() override;
    void OnDestroy() override;

private:
    void OpenPiggyScreen();
    void FollowWindows();
    void EnableUI();
    void DisableUI();
    void CloseScreens();
    void OnBackClicked();
    void OnAddWhenFull();
    LevelUpgradeScreen& Upgrades() const;

    friend Container;
    struct Needs {
        MPiggyBank& mPiggyBank;
        MUI& mUI;
        PurchaseEvents& purchaseEvents;
        const MRemoteConfig& mRemoteConfig;
        const ParkSession& parkSession;
    };
    Given<Needs> _needs;
    MiniPiggyBankView* _miniPiggyBankView = nullptr;
    PiggyBankShopPanel* _shopPanel = nullptr;
    std::unique_ptr<Derived<bool>> _isAnyOpen;
    bool _forceOpen = false;
    int _offerFrequency = 0, _currentLevelUps = 0; // of upgrades for which it had no room
    Subscriptions _lifetimeDisposables, _onActiveDisposables;
};
BOOST_DESCRIBE_STRUCT(PiggyBankUIMediator, (), ())
