#pragma once
#include "core/script/Sights.h"

class Interface;

// The interface as whoever plays by script sees it: texts to read and buttons to press. The front window comes first,
// each window from top to bottom.
class InterfaceSights : public SightLayer {
public:
    explicit InterfaceSights(const Interface& interface) : _interface(interface) {}

    std::vector<Sight> Look() const override;
    const Object* TouchedAt(Vec2 place) const override;

private:
    const Interface& _interface;
};
