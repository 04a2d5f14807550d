#pragma once
#include "engine/reactive/Subscription.h"
#include "engine/scene/Ref.h"

class TutorialSystem;
class UIArrow;

// Teaches one thing, once.
class BaseTutorial {
public:
    explicit BaseTutorial(TutorialSystem& mainTutorial) : _mainTutorial(mainTutorial) {}
    virtual ~BaseTutorial() = default;

    Subscriptions Disposable; // ends with the scene

    virtual bool IsNotEnded() const = 0; // asked once, as the scene begins
    virtual void Subscribe() = 0;        // waits for its moment from now on
    virtual void Dispose() { Disposable.Clear(); }

protected:
    TutorialSystem& _mainTutorial;
    Ref<UIArrow> _arrow; // shown now
};
