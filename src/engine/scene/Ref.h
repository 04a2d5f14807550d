#pragma once
#include <memory>
#include <stdexcept>

// What a Ref can point to: an object or a component.
class Referable {
public:
    Referable() = default;
    Referable(const Referable&) = delete;
    Referable& operator=(const Referable&) = delete;

    // From here on every Ref to it is empty: it is destroyed, or back in its pool and another thing next time.
    void Forget() { _life.reset(); }

protected:
    ~Referable() = default;

private:
    template <class>
    friend class Ref;
    const std::shared_ptr<char>& Life() const {
        if (!_life) _life = std::make_shared<char>();
        return _life;
    }
    mutable std::shared_ptr<char> _life; // made for the first Ref
};

// A weak pointer. Empty once the thing is destroyed or back in its pool; using an empty one throws.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T& to) : _life(to.Life()), _to(&to) {}
    Ref(T* to) {
        if (to) *this = Ref(*to);
    }

    T* Get() const { return _life.expired() ? nullptr : _to; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (T* to = Get()) return *to;
        throw std::logic_error("used a reference to something that is gone");
    }
    explicit operator bool() const { return !_life.expired(); }
    friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }

private:
    std::weak_ptr<char> _life;
    T* _to = nullptr;
};
