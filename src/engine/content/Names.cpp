/*
 * Reads names as plain strings, then refuses those that lead nowhere; an empty one passes.
 */
#include "engine/content/Names.h"

#include "engine/content/Templates.h"

void Read(const json::value& value, Term& out, Reading& reading, const Place& at) {
    Read(value, static_cast<std::string&>(out), reading, at);
    // Texts are looked up only during a content check.
    if (reading.check && !out.empty() && !reading.check->hasText(out))
        throw ContentError(at, "there is no text for '" + out + "'");
}

void Read(const json::value& value, DocumentName& out, Reading& reading, const Place& at) {
    Read(value, static_cast<std::string&>(out), reading, at);
    // Unlike texts, documents are looked up at every read.
    if (!out.empty() && !reading.templates->Exists(out)) throw ContentError(at, "no document '" + out + "'");
}
