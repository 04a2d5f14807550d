#pragma once
class Rect;

// A window with a point that an arrow can be put at.
class IMovablePointOwner {
public:
    virtual ~IMovablePointOwner() = default;
    virtual Rect& MovablePoint() = 0;
};
