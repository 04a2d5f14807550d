#pragma once
#include <map>
#include <string>

#include "engine/content/Read.h"
#include "engine/scene/Object.h"

// A registry: the classes of components that content can name. Each makes itself known in its own .cpp (ContentKind.h);
// a test can add some of its own.
class Kinds {
public:
    using Maker = void (*)(Object& owner, const json::value& settings, Reading&, const Place& at);

    template <class T>
    void Add() {
        _own[KindName<T>()] = {&Make<T>, &MakeSample<T>, false};
    }
    const Maker* Find(const std::string& name) const;
    std::unique_ptr<Component> Sample(const std::string& name) const; // to ask what it is; none when nobody knows it
    void SkipRules() { _areRulesSkipped = true; } // makes only what can be seen, and passes over the rest

    template <class T>
    static void MakeKnown(bool isPicture) {
        Known()[KindName<T>()] = {&Make<T>, &MakeSample<T>, isPicture};
    }

private:
    struct KnownKind {
        Maker make;
        std::unique_ptr<Component> (*makeSample)();
        bool isPicture;
    };
    static std::map<std::string, KnownKind>& Known(); // complete before main

    template <class T>
    static void Make(Object& owner, const json::value& settings, Reading& reading, const Place& at) {
        ReadSettings(ReadObject(settings, at), owner.Add<T>(), reading, at);
    }

    template <class T>
    static std::unique_ptr<Component> MakeSample() {
        return std::make_unique<T>();
    }

    std::map<std::string, KnownKind> _own;
    bool _areRulesSkipped = false;
};
