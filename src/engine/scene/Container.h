#pragma once
#include <concepts>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <vector>

// Hands out what a scene or the process has one of. A class names the method that receives what it needs:
//
//     void Construct(Wallet& wallet, Clock& clock);
//     static constexpr auto Inject = &Shop::Construct;
//
// A class whose base is injected too also says `using Super = ThatBase;`, and the base goes first. Whoever is asked for
// is injected before it is handed on; in a cycle, the one begun first is handed on unfinished, to be kept and not
// called.
class Container {
public:
    explicit Container(Container* outer = nullptr) : _outer(outer) {}
    Container(const Container&) = delete;
    ~Container() {
        while (!_owned.empty()) _owned.pop_back(); // the last made goes first
    }

    template <class T>
    T& Bind(T& instance) {
        Add<T>({&instance, [](Container& c, void* it) { c.InjectOnce(*static_cast<T*>(it)); }, false});
        return instance;
    }
    // The same instance under the name of a base.
    template <class As, std::derived_from<As> T>
    void BindAs(T& instance) {
        Add<As>({static_cast<As*>(&instance), [](Container& c, void*) { c.Get<T>(); }, false});
    }
    template <class T, class... Args>
    T& Make(Args&&... args) {
        auto made = std::make_shared<T>(std::forward<Args>(args)...);
        _owned.push_back(made);
        return Bind(*made);
    }

    template <class T>
    T& Get() {
        const auto it = _entries.find(Key<T>());
        if (it == _entries.end()) {
            if (_outer) return _outer->Get<T>();
            throw std::logic_error("nobody bound " + NameOf<T>());
        }
        const Entry entry = it->second;
        if (!std::exchange(it->second.injected, true)) entry.inject(*this, entry.instance);
        return *static_cast<T*>(entry.instance);
    }
    template <class T>
    bool Has() const {
        return _entries.contains(Key<T>()) || (_outer && _outer->Has<T>());
    }

    template <class T>
    void Inject(T& target) {
        if constexpr (requires { T::Inject; }) InjectBy(target, T::Inject);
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
        bool injected;
    };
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
    template <class T, class Declares, class... Args>
    void InjectBy(T& target, void (Declares::*construct)(Args...)) {
        if constexpr (!std::is_same_v<T, Declares>) {
            Inject(static_cast<Declares&>(target)); // T only inherits the method
        } else {
            if constexpr (requires { typename T::Super; }) Inject(static_cast<typename T::Super&>(target));
            (target.*construct)(Get<std::remove_cvref_t<Args>>()...);
        }
    }

    Container* _outer;
    std::unordered_map<const void*, Entry> _entries;
    std::vector<const void*> _order;
    std::vector<std::shared_ptr<void>> _owned;
};
