#pragma once
#include "ui/base/BaseUI.h"
#include "ui/base/MPooledUI.h"

// Root of a park's interface.
class MUI : public BaseUI {
public:
    using Super = BaseUI;
    MPooledUI _mPooledUI;
    Ref<Rect> _overPark; // behind all windows: what the people say, and arrows

    void Construct(Templates& templates);
    static constexpr auto Inject = &MUI::Construct;

    MPooledUI& PooledUI() { return _mPooledUI; }
    Rect& OverPark() const { return *_overPark; }
    std::vector<Window*> AllWindows() const override; // the pooled ones first
    std::vector<Window*> GetOpenedWindows() const;    // those of the scene first
};
BOOST_DESCRIBE_STRUCT(MUI, (BaseUI), (_mPooledUI, _overPark))
