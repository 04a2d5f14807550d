#pragma once
#include <memory>

#include "engine/content/Templates.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Graphic.h"
#include "engine/world/Screen.h"

class Clock;

// Shows a small scene of its own, as the camera in it sees it. It lives while it shows: its animators play, and rules
// find what is in it as they find things in the park.
class Diorama final : public Graphic {
public:
    TemplateOf<Object> _scene;

    void Wake() override;
    void Enable() override;
    void LateUpdate() override;
    void Disable() override;
    void OnDestroy() override { _living.reset(); }
    void Draw(Sheet& sheet) const override;

    Object* FindPath(std::string_view path) const { return _shown ? _shown->FindPath(path) : nullptr; } // in the scene

private:
    void FitScreen();

    friend Container;
    struct Needs {
        Templates& templates;
        const Clock& clock;
    };
    Given<Needs> _needs;
    Screen _screen; // as the camera in the scene knows it
    std::unique_ptr<Scene> _living;
    Object* _shown = nullptr;
};
BOOST_DESCRIBE_STRUCT(Diorama, (Graphic), (_scene))
