#include "analytics/client/UserPropertyCache.h"

#include <algorithm>

#include "analytics/client/EventDataCleaner.h"

void UserPropertyCache::Set(std::string_view name, EventValue value) {
    const auto known = std::ranges::find(_list, name, &EventParameter::name);
    const bool isNew = known == _list.end();
    auto property = EventDataCleaner::PrepareUserProperty(name, std::move(value), _list.size() + (isNew ? 1 : 0));
    if (!property) return;
    if (isNew)
        _list.push_back(std::move(*property));
    else
        *known = std::move(*property);
}
