#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/frame/CancelToken.h"
#include "engine/frame/Task.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Ref.h"

class TutorialSystem;
class UIArrow;
class Window;

// A tutorial, or lesson, teaches one thing, once. What it takes for itself while it plays, such as a window that can't
// be closed, it gives back however it ends: it says how as it takes it (Hold).
class BaseTutorial {
public:
    explicit BaseTutorial(TutorialSystem& mainTutorial) : _mainTutorial(mainTutorial) {}
    virtual ~BaseTutorial() = default;

    Subscriptions Disposable; // until it ends, or the scene does

    virtual bool IsNotEnded() const = 0; // asked once, as the scene begins
    virtual void Subscribe() = 0;        // waits for its moment from now on
    void Dispose();                      // with the scene, where nothing has to be given back
    void End();                          // it is over, or nothing can come of it any more
    bool IsPointing() const;             // an arrow of its own is to be seen

protected:
    void Hold(std::function<void()> giveBack);
    void GiveBack();                             // all that it holds, while it goes on
    static bool StaysOpen(const Window& window); // it isn't just closing
    void EndWith(const Window& window);          // as soon as that closes
    void Run(std::string name, Task<> part);     // ends with the lesson, and the lesson with it if it fails

    TutorialSystem& _mainTutorial;
    Ref<UIArrow> _arrow; // shown now

private:
    std::vector<std::function<void()>> _held; // how to give it back; the last first
    std::optional<CancelSource> _parts;
};
