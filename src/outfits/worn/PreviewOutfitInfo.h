#pragma once
#include "core/systems/BaseInfo.h"

class Animator;

// On a character that shows off new pieces in a window. It has an animation for the first time that one is worn, for
// each part of the body, and one for a greeting.
class PreviewOutfitInfo : public BaseInfo<PreviewOutfitInfo> {
public:
    void OnCreate() override;
    ::Animator* Animator = nullptr;
};
