#pragma once
#include <map>
#include <string>

#include "engine/content/Read.h"
#include "engine/scene/Object.h"

// The classes of components that content can name. Each makes itself known in its own .cpp (ContentKind.h); a test can
// add some of its own.
class Kinds {
public:
    using Maker = void (*)(Object& owner, const json::value& settings, Reading&, const Place& at);

    template <class T>
    void Add() {
        _own[KindName<T>()] = &Make<T>;
    }
    const Maker* Find(const std::string& name) const;
    void SkipRules() { _areRulesSkipped = true; } // makes only what can be seen, and passes over the rest

    template <class T>
    static void MakeKnown(bool isPicture) {
        Known()[KindName<T>()] = {&Make<T>, isPicture};
    }

private:
    struct KnownKind {
        Maker make;
        bool isPicture;
    };
    static std::map<std::string, KnownKind>& Known(); // complete before main

    template <class T>
    static void Make(Object& owner, const json::value& settings, Reading& reading, const Place& at) {
        ReadSettings(ReadObject(settings, at), owner.Add<T>(), reading, at);
    }

    std::map<std::string, Maker> _own;
    bool _areRulesSkipped = false;
};
