#include "park/skins/SkinsInfo.h"

#include "engine/content/ContentKind.h"
#include "park/skins/StationSkin.h"

static const ContentKind<SkinsInfo> skinsInfoKind;

void SkinsInfo::SetSkin(int index, bool immediate) {
    if (index < 0 || index >= static_cast<int>(_skins.size())) return;
    for (const auto& skin : _skins) skin->Hide();
    _skins[static_cast<std::size_t>(index)]->Show(immediate);
}
