/*
 * Picks a guest's face by the state of his animator, and gives him his belongings only while his
 * hands are free. Start finds the animator and the figure; Show then works out what fits now,
 * compares it with what was put on last, and calls Wear only for what differs.
 */
#include "park/characters/Mood.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Object.h"
#include "engine/world/models/Figure.h"

static const ContentKind<Mood> moodKind;

void Mood::Start() {
    _animator = Owner().Find<Animator>();
    _figure = Owner().Find<Figure>();
}

TemplateOf<Figure> Mood::FaceNow() const {
    const auto head = _figure->_parts.find("Head");
    if (head == _figure->_parts.end() || head->second.recipe.name != "characters/Head") return {};
    const std::string& state = _animator->State();
    // Without that parameter the way is -1: a face listing ways 0 and 1 doesn't fit then, but one
    // without ways still can.
    const int way =
        _animator->Controller().FindParameter("IdleRandom") < 0 ? -1 : static_cast<int>(_animator->Get("IdleRandom"));
    const auto fits = [&](const Face& face) {
        return face.state == state && (face.ways.empty() || std::ranges::find(face.ways, way) != face.ways.end());
    };
    const auto found = std::ranges::find_if(_faces, fits);
    return found == _faces.end() ? TemplateOf<Figure>{} : found->face;
}

// Others hold a swim tube of the park.
bool Mood::HasFreeHands() const {
    const std::string& state = _animator->State();
    return _animator->Controller().name == "Guest" && (state == "Idle" || state == "Walk");
}

void Mood::Show(double) {
    // FaceNow and HasFreeHands use both pointers unchecked, so this test must come first.
    if (!_animator || !_figure) return;
    const TemplateOf<Figure> face = FaceNow(), carried = HasFreeHands() ? _belongings : TemplateOf<Figure>{};
    if (face != _shown) _figure->Wear("Mood", _shown = face);
    if (carried != _carried) _figure->Wear("Belongings", _carried = carried);
}
