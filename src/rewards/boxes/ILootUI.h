#pragma once
class Rect;

// A thing out of a box, as its opening shows it: first by itself, at the end beside all others.
class ILootUI {
public:
    virtual ~ILootUI() = default;
    virtual Rect& MainRectTf() = 0;
    virtual void Clear() = 0;          // it is needed no longer, and takes itself away
    virtual void OnTakeFromBox() = 0;  // it comes out of the box
    virtual void OnShowLastTime() = 0; // it is shown among all
};
