#include "ui/elements/RarityFrame.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"

static const ContentKind<RarityFrame> rarityFrameKind;

void RarityFrame::Show(int rarity) const {
    int place = 0;
    for (const auto& frame : Owner().Children()) frame->SetActive(place++ == rarity);
}
