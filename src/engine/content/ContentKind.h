#pragma once
#include "engine/content/Kinds.h"
#include "engine/content/Templates.h"

// Makes a component known to content. Its own .cpp says so, once:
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
