#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "rewards/boxes/ILootUI.h"

class BaseUI;
class ILootBoxReward;
class Rect;

class OutfitsItemCard3D : public Component, public ILootUI {
public:
    void Init(const ILootBoxReward& item, const BaseUI& ui);
    Rect& MainRectTf() override;
    void Clear() override;
    void OnTakeFromBox() override {}
    void OnShowLastTime() override {}
};
BOOST_DESCRIBE_STRUCT(OutfitsItemCard3D, (), ())
