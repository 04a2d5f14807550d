#pragma once
#include <list>
#include <memory>
#include <optional>
#include <typeinfo>
#include <unordered_map>

#include "engine/reactive/Signal.h"

// The enabled infos of one class, in order of registration.
template <class T>
struct InfoList {
    std::list<T*> items;
    Signal<T*> NewInfoAdded, InfoRemoved;

    auto begin() const { return items.begin(); }
    auto end() const { return items.end(); }
    std::size_t Count() const { return items.size(); }
};

template <class T>
using InfoPlace = std::optional<typename std::list<T*>::iterator>;

// All infos of the park, each listed under exactly its own class. A scene beside the park has a list of its own: no
// rule of the park meets who walks there.
class Infos {
public:
    bool _logDebug = false; // each that comes and goes; for developers

    template <class T>
    InfoList<T>& OfType() {
        static constexpr char key = 0;
        auto& list = _lists[&key];
        if (!list) list = std::make_shared<InfoList<T>>();
        return *static_cast<InfoList<T>*>(list.get());
    }
    // The place is known before anybody hears of the info: who hears of it may switch it off again.
    template <class T>
    void AddInfo(T& info, InfoPlace<T>& place) {
        InfoList<T>& list = OfType<T>();
        place = list.items.insert(list.items.end(), &info);
        list.NewInfoAdded.Raise(&info);
        if (_logDebug) Log("Added", typeid(T));
    }
    template <class T>
    void RemoveInfo(T& info, InfoPlace<T>& place) {
        if (!place) return;
        InfoList<T>& list = OfType<T>();
        list.items.erase(*std::exchange(place, std::nullopt));
        list.InfoRemoved.Raise(&info);
        if (_logDebug) Log("Removed", typeid(T));
    }

private:
    static void Log(const char* what, const std::type_info& type);

    std::unordered_map<const void*, std::shared_ptr<void>> _lists;
};
