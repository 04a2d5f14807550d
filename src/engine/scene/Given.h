#pragma once
#include <optional>
#include <stdexcept>
#include <utility>

class Container;

// What a class was given by the container: a record of references that the class declares.
//
//     friend Container;
//     struct Needs {
//         Wallet& wallet;
//         const Clock& clock;
//     };
//     Given<Needs> _needs; // used as `_needs->wallet`
//
// A field has the name of its class, begun small, so that a service is called the same everywhere.
template <class Needs>
class Given {
public:
    const Needs* operator->() const {
        if (!_needs) throw std::logic_error("used before the container filled it");
        return &*_needs;
    }
    explicit operator bool() const { return _needs.has_value(); }
    template <class... From>
    void Fill(From&&... from) {
        _needs.emplace(Needs{std::forward<From>(from)...});
    }

private:
    std::optional<Needs> _needs;
};
