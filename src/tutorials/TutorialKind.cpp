/*
 * Turns a tutorial's name in the content into the function that makes it.
 */
#include "tutorials/TutorialKind.h"

// A local static exists from the first call, whichever file's static objects register first.
std::map<std::string, decltype(TutorialMaker::make), std::less<>>& TutorialMaker::Known() {
    static std::map<std::string, decltype(make), std::less<>> known;
    return known;
}

void Read(const json::value& value, TutorialMaker& out, Reading& reading, const Place& at) {
    Read(value, out.kind, reading, at);
    const auto known = TutorialMaker::Known().find(out.kind);
    if (known == TutorialMaker::Known().end()) throw ContentError(at, "unknown tutorial '" + out.kind + "'");
    out.make = known->second;
}
