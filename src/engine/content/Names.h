#pragma once
#include "engine/content/Read.h"

// Settings that name something else. Each is an error when that isn't there.

// A text of assets/texts/. The game shows an unknown term itself, so that only the check of all content minds.
struct Term : std::string {
    using std::string::string;
    using std::string::operator=;
};
void Read(const json::value& value, Term& out, Reading& reading, const Place& at);

struct DocumentName : std::string { // "config/skins/Slide"
    using std::string::string;
    using std::string::operator=;
};
void Read(const json::value& value, DocumentName& out, Reading& reading, const Place& at);
