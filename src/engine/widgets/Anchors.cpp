/*
 * Turns content into anchors from one of three forms: a usual name, a point, or four numbers. An
 * unknown name throws at its place in the content.
 */
#include "engine/widgets/Anchors.h"

#include <map>

void Read(const json::value& value, Anchors& out, Reading& reading, const Place& at) {
    // Each entry is the low corner, then the high one. Where they differ, the widget stretches:
    // TopEdge goes from 0, 1 to 1, 1, so across the width but not in height.
    static const std::map<std::string_view, Anchors> named{
        {"Centre", {}},
        {"Left", {{0, 0.5f}, {0, 0.5f}}},
        {"Right", {{1, 0.5f}, {1, 0.5f}}},
        {"Top", {{0.5f, 1}, {0.5f, 1}}},
        {"Bottom", {{0.5f, 0}, {0.5f, 0}}},
        {"TopLeft", {{0, 1}, {0, 1}}},
        {"TopRight", {{1, 1}, {1, 1}}},
        {"BottomLeft", {{0, 0}, {0, 0}}},
        {"BottomRight", {{1, 0}, {1, 0}}},
        {"Fill", {{0, 0}, {1, 1}}},
        {"TopEdge", {{0, 1}, {1, 1}}},
        {"BottomEdge", {{0, 0}, {1, 0}}},
        {"LeftEdge", {{0, 0}, {0, 1}}},
        {"RightEdge", {{1, 0}, {1, 1}}},
        {"Middle", {{0, 0.5f}, {1, 0.5f}}}, // from left to right
    };
    if (value.is_string()) {
        const auto found = named.find(std::string_view(value.get_string()));
        if (found == named.end()) throw ContentError(at, "no anchors '" + std::string(value.get_string()) + "'");
        out = found->second;
    } else if (ReadList(value, at).size() == 2) {
        // A point is both corners: [0.5, 1] gives the same as "Top".
        Read(value, out.low, reading, at);
        out.high = out.low;
    } else {
        Vec4 all(0);
        Read(value, all, reading, at);
        // Left and low come first, so [0, 0, 1, 1] is the same as "Fill".
        out = {{all.x, all.y}, {all.z, all.w}};
    }
}
