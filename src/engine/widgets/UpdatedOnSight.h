#pragma once

// A component that keeps widgets up to date only for eyes and fingers: Interface asks it before it looks or touches.
// Without either it costs nothing, so no rule may depend on it.
class UpdatedOnSight {
public:
    using ListedAs = UpdatedOnSight;

    virtual void OnSight() = 0;

protected:
    ~UpdatedOnSight() = default;
};
