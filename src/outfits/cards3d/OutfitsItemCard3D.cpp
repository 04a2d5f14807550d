#include "outfits/cards3d/OutfitsItemCard3D.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "outfits/items/ILootBoxReward.h"
#include <boost/describe/enum_to_string.hpp>

static const ContentKind<OutfitsItemCard3D> outfitsItemCard3DKind;

void OutfitsItemCard3D::Init(const ILootBoxReward& item, const BaseUI&) {
    Owner().FindPath("Ground/Model")->Find<Image>()->SetModel(item.Icon().name);
    Owner().FindPath("Name")->Find<Label>()->SetTerm(item.SetPartID());
    Owner().FindPath("Rarity")->Find<Label>()->SetTerm(boost::describe::enum_to_string(item.Rarity(), ""));
}
Rect& OutfitsItemCard3D::MainRectTf() { return *Owner().Find<Rect>(); }
void OutfitsItemCard3D::Clear() { Owner().Destroy(); }
