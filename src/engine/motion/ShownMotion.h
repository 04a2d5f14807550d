#pragma once

// A component that moves what is only there to be seen: who draws the scene asks for it, and no rule may depend on it.
class ShownMotion {
public:
    using ListedAs = ShownMotion;

    virtual void Show(double time) = 0; // in seconds

protected:
    ~ShownMotion() = default;
};
