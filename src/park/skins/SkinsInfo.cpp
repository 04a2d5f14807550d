#include "park/skins/SkinsInfo.h"

#include "park/skins/StationSkin.h"

void SkinsInfo::SetSkin(int index, bool immediate) {
    if (index < 0 || index >= static_cast<int>(_skins.size())) return;
    for (const auto& skin : _skins) skin->Hide();
    _skins[static_cast<std::size_t>(index)]->Show(immediate);
}
