#pragma once
#include <concepts>
#include <memory>
#include <source_location>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/scene/Given.h"

// Somebody asked a container for what it doesn't have.
struct MissingService : std::logic_error {
    using std::logic_error::logic_error;
};

// Dependency injection: hands out what a scene or the process has one of, and fills what a class needs (Given.h). A
// class that has something to do as soon as it has them says so with a method, which can ask for more:
//
//     void Construct(Screen& screen);
//     static constexpr auto Inject = &Shop::Construct;
//
// A class whose base is injected too also says `using Super = ThatBase;`, and the base goes first. Whoever is asked for
// is injected before it is handed on; in a cycle, the one begun first is handed on unfinished, to be kept and not
// called.
//
// What isn't here comes from the outer one. Where that belongs to another scene, beside which this one stands, it keeps
// what shows, hears or queues for that scene only. Such a class says so:
//
//     static constexpr bool IsPerScene = true;
class Container {
public:
    explicit Container(Container* outer = nullptr, bool isBeside = false) : _outer(outer), _isBeside(isBeside) {}
    Container(const Container&) = delete;
    ~Container() {
        while (!_owned.empty()) _owned.pop_back(); // the last made goes first
    }

    template <class T>
    T& Bind(T& instance) {
        Add<T>({&instance, [](Container& c, void* it) { c.InjectOnce(*static_cast<T*>(it)); }, IsPerScene<T>()});
        return instance;
    }
    // The same instance under the name of a base.
    template <class As, std::derived_from<As> T>
    void BindAs(T& instance) {
        Add<As>({static_cast<As*>(&instance), [](Container& c, void*) { c.Get<T>(); }, IsPerScene<T>()});
    }
    template <class T, class... Args>
    T& Make(Args&&... args) {
        auto made = std::make_shared<T>(std::forward<Args>(args)...);
        _owned.push_back(made);
        return Bind(*made);
    }

    template <class T>
    T& Get(const std::source_location& asker = std::source_location::current()) {
        return Find<T>(asker.function_name());
    }
    template <class T>
    bool Has() {
        return Look(Key<T>()).entry != nullptr;
    }

    template <class T>
    void Inject(T& target) {
        using Declares = typename DeclaresInjection<T>::type;
        if constexpr (std::is_void_v<Declares>)
            return;
        else if constexpr (!std::is_same_v<T, Declares>)
            Inject(static_cast<Declares&>(target)); // T only inherits it
        else {
            if constexpr (requires { typename T::Super; }) Inject(static_cast<typename T::Super&>(target));
            if constexpr (std::is_same_v<T, typename DeclaresNeeds<T>::type>) Fill(target, target._needs);
            if constexpr (std::is_same_v<T, typename DeclaresConstruct<T>::type>) Call(target, T::Inject);
        }
    }

    // Injects what nobody asked for yet, in order of binding.
    void InjectAll() {
        for (std::size_t i = 0; i < _order.size(); ++i) {
            Entry& entry = _entries[_order[i]];
            if (std::exchange(entry.injected, true)) continue;
            const Entry copy = entry;
            copy.inject(*this, copy.instance);
        }
    }

private:
    struct Entry {
        void* instance;
        void (*inject)(Container&, void*);
        bool isPerScene;
        bool injected = false;
    };
    template <class T>
    static constexpr bool IsPerScene() {
        if constexpr (requires { T::IsPerScene; })
            return T::IsPerScene;
        else
            return false;
    }
    struct Found {
        Container* holder = nullptr;
        Entry* entry = nullptr; // none: nobody has it
    };
    Found Look(const void* key) {
        bool isElsewhere = false;
        for (Container* holder = this; holder; holder = holder->_outer) {
            const auto it = holder->_entries.find(key);
            if (it != holder->_entries.end() && !(isElsewhere && it->second.isPerScene)) return {holder, &it->second};
            isElsewhere |= holder->_isBeside;
        }
        return {};
    }
    template <class T>
    static std::string NameOf() { // also of a type that is only declared here
        constexpr std::string_view here = __PRETTY_FUNCTION__, before = "T = ";
        constexpr std::size_t begin = here.find(before) + before.size();
        return std::string(here.substr(begin, here.find_first_of(";]", begin) - begin));
    }
    template <class T>
    static const void* Key() {
        static constexpr char key = 0;
        return &key;
    }
    template <class T>
    void Add(Entry entry) {
        if (!_entries.emplace(Key<T>(), entry).second) throw std::logic_error("bound twice: " + NameOf<T>());
        _order.push_back(Key<T>());
    }
    // A component that is bound may have been injected with its object already.
    template <class T>
    void InjectOnce(T& target) {
        if constexpr (requires { target.TakeInjection(); })
            if (!target.TakeInjection()) return;
        Inject(target);
    }

    // The class itself or the nearest base that has the member; void where none has.
    template <class Member>
    struct OwnerOf;
    template <class T, class Member>
    struct OwnerOf<Member T::*> {
        using type = T;
    };
    template <class T>
    struct DeclaresNeeds {
        static auto Ask() {
            if constexpr (requires { &T::_needs; })
                return OwnerOf<decltype(&T::_needs)>{};
            else
                return std::type_identity<void>{};
        }
        using type = typename decltype(Ask())::type;
    };
    template <class T>
    struct DeclaresConstruct {
        static auto Ask() {
            if constexpr (requires { T::Inject; })
                return OwnerOf<std::remove_const_t<decltype(T::Inject)>>{};
            else
                return std::type_identity<void>{};
        }
        using type = typename decltype(Ask())::type;
    };
    template <class T, class Needs = typename DeclaresNeeds<T>::type,
              class Construct = typename DeclaresConstruct<T>::type>
    struct DeclaresInjection {
        using type = std::conditional_t<std::is_void_v<Needs> || std::is_base_of_v<Needs, Construct>, Construct, Needs>;
    };

    // Becomes whatever a field of a record refers to.
    template <class Asker>
    struct Anything {
        Container& container;
        template <class T>
        operator T&() const { // NOLINT: it is there to convert
            return container.Find<std::remove_const_t<T>>(NameOf<Asker>());
        }
    };
    template <class T, class Needs, std::size_t... I>
    void Fill(T& target, Given<Needs>& needs, std::index_sequence<I...> fields = {}) {
        const auto any = [this](std::size_t) { return Anything<T>{*this}; };
        if constexpr (requires { Needs{any(I)...}; } && sizeof...(I) > 0)
            needs.Fill(any(I)...);
        else
            Fill(target, needs, std::make_index_sequence<fields.size() + 1>{});
    }
    template <class T, class... Args>
    void Call(T& target, void (T::*construct)(Args...)) {
        (target.*construct)(Find<std::remove_cvref_t<Args>>(NameOf<T>())...);
    }
    template <class T>
    T& Find(std::string_view asker) {
        const Found found = Look(Key<T>());
        if (!found.entry)
            throw MissingService("nobody bound " + NameOf<T>() + ", which is asked for by " + std::string(asker));
        const Entry entry = *found.entry;
        if (!std::exchange(found.entry->injected, true)) entry.inject(*found.holder, entry.instance);
        return *static_cast<T*>(entry.instance);
    }
    Container* _outer;
    bool _isBeside; // the outer one belongs to another scene
    std::unordered_map<const void*, Entry> _entries;
    std::vector<const void*> _order;
    std::vector<std::shared_ptr<void>> _owned;
};
