#include "assistant/window/AssistantBadge.h"

#include <boost/describe/enum_to_string.hpp>

#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"

static const ContentKind<AssistantBadge> assistantBadgeKind;

void AssistantBadge::Show(AssistantBadgeType type) const {
    const Look& look = _looks.at(type);
    _back->_color = look.ground;
    _text->_rim = look.rim;
    _text->SetTerm(boost::describe::enum_to_string(type, ""));
}
