#pragma once
class Rect;

// A small window that is placed beside what it tells about.
class IUIAlignable {
public:
    virtual ~IUIAlignable() = default;
    virtual Rect& ExtendedRect() = 0; // all of it, in the main one
    virtual Rect& MainRect() = 0;     // a point on the middle of the screen
};
