#pragma once
#include <algorithm>
#include <typeindex>

#include "saves/Records.h"

// The kinds of a polymorphic record, which is saved under the name of its own: {"GemsReward":{"_amount":5}}. They say
// so in their .cpp:
//
//     static const SavedKind<Reward, GemsReward, TicketsReward> savedKinds;
template <class Base>
struct SavedKindOf {
    std::string name;
    std::type_index type;
    void (*write)(RecordText& to, const Base& record);
    std::unique_ptr<Base> (*read)(const json::value& from, RecordFaults&, const Place&);
};
template <class Base>
std::vector<SavedKindOf<Base>>& SavedKinds() {
    static std::vector<SavedKindOf<Base>> all; // complete before main
    return all;
}

template <class Base, class... Kind>
struct SavedKind {
    SavedKind() { (SavedKinds<Base>().push_back({KindName<Kind>(), typeid(Kind), &Write<Kind>, &Read<Kind>}), ...); }

private:
    template <class One>
    static void Write(RecordText& to, const Base& record) {
        WriteSaved(to, static_cast<const One&>(record));
    }
    template <class One>
    static std::unique_ptr<Base> Read(const json::value& from, RecordFaults& faults, const Place& at) {
        auto record = std::make_unique<One>();
        if (!ReadSaved(from, *record, faults, at)) return nullptr;
        return record;
    }
};

template <class Base>
void WriteSaved(RecordText& to, const std::unique_ptr<Base>& record) {
    const Base& its = *record;
    const auto kind = std::ranges::find(SavedKinds<Base>(), std::type_index(typeid(its)), &SavedKindOf<Base>::type);
    to.text += "{\"" + kind->name + "\":";
    kind->write(to, its);
    to.text += '}';
}
template <class Base>
bool ReadSaved(const json::value& from, std::unique_ptr<Base>& out, RecordFaults& faults, const Place& at) {
    const json::object* entry = from.if_object();
    if (!entry || entry->size() != 1) return faults.Add(at, "needs a kind");
    const auto& [name, record] = *entry->begin();
    const Place here{&at, name};
    const auto kind = std::ranges::find(SavedKinds<Base>(), std::string_view(name), &SavedKindOf<Base>::name);
    if (kind == SavedKinds<Base>().end()) return faults.Add(here, "is unknown");
    out = kind->read(record, faults, here);
    return out != nullptr;
}
