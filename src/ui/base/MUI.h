#pragma once
#include "ui/base/BaseUI.h"
#include "ui/base/MPooledUI.h"

// Root of a park's interface.
class MUI : public BaseUI {
public:
    using Super = BaseUI;
    MPooledUI _mPooledUI;

    void Construct(Templates& templates);
    static constexpr auto Inject = &MUI::Construct;

    MPooledUI& PooledUI() { return _mPooledUI; }
    std::vector<Window*> AllWindows() const override; // the pooled ones first
    std::vector<Window*> GetOpenedWindows() const;    // those of the scene first

private:
    WindowType DefaultTarget() const override { return WindowType::GameScreen; }
};
BOOST_DESCRIBE_STRUCT(MUI, (BaseUI), (_mPooledUI))
