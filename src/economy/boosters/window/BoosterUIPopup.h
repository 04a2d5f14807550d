#pragma once
#include "ui/base/Window.h"

class BoosterBase;
class BoosterUIPopupView;
class MPool;
class MUI;
class Templates;

// Offers to use a booster; several can be used in a row.
class BoosterUIPopup : public Window {
public:
    using Super = Window;
    Ref<BoosterUIPopupView> _view;

    void Initialize(BoosterBase& booster);

    WindowType _windowType() const override { return {"BoosterPopup"}; }

private:
    void OnOpened() override;
    void OnActivateClick(BoosterBase& booster);
    void FlyToMainScreen(const BoosterBase& booster) const; // where its time runs
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}

    friend Container;
    struct Needs {
        const MUI& mUI;
        MPool& mPool;
        Templates& templates;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(BoosterUIPopup, (), (_view))
