#pragma once
#include "engine/content/ContentCheck.h"
#include "engine/content/Kinds.h"
#include "engine/content/Templates.h"

// A component's factory, by which content knows it. Its own .cpp has it, once:
//
//     static const ContentKind<QueueInfo> queueInfoKind;
template <class T>
struct ContentKind {
    ContentKind() { Kinds::MakeKnown<T>(false); }
};

// Likewise, for what is seen and needs no rules: whoever draws a model by itself makes only these.
template <class T>
struct PictureKind {
    PictureKind() { Kinds::MakeKnown<T>(true); }
};

// Makes known how the check of all content reads a document, or each in a folder. Any other is a template.
//
//     static const DocumentKind looksKind("config/skins", &ReadAs<BuildingSkinsConfig>);
struct DocumentKind {
    DocumentKind(std::string where, ContentCheck::Reader reader) {
        ContentCheck::Readers().emplace(std::move(where), reader);
    }
};
template <class T>
void ReadAs(ContentCheck& check, const std::string& name) {
    T settings{};
    check.templates.ReadInto(settings, name);
}
