/*
 * Keeps a whole scene inside a widget and steps it from the widget's own LateUpdate, then hands it
 * to the sheet to be drawn. Its screen is as large as the widget's rect.
 */
#include "engine/widgets/Diorama.h"

#include "engine/content/BindServices.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/drawing/Sheet.h"

static const PictureKind<Diorama> dioramaKind;

void Diorama::Wake() {
    FitScreen();
    _living = std::make_unique<Scene>(_scene.it->name, _needs->clock, &In().container);
    // Bound before anything is instantiated, so that what is in the scene finds this screen and
    // not the game's.
    _living->container.Bind(_screen);
    _shown = &_needs->templates.Instantiate(*_scene.it, _living->Root());
    BindServices(_living->container, *_shown);
}

void Diorama::Enable() { _shown->SetActive(true); }
void Diorama::Disable() { _shown->SetActive(false); }

void Diorama::FitScreen() { _screen.Size.Set(Owner().Find<Rect>()->Size()); }

// Keeps the order of Scenes::Step with fewer stages. The size comes first, so this step's cameras
// already know it.
void Diorama::LateUpdate() {
    FitScreen();
    _living->BeginStep();
    _living->phases.Run(Phase::Physics);
    _living->RunStarts();
    _living->tasks.Step();
    _living->RunUpdates();
    _living->RunCameras();
    _living->RunLateUpdates();
    _living->RunDestroys();
}

void Diorama::Draw(Sheet& sheet) const {
    const auto* rect = Owner().Find<Rect>();
    sheet.Scenery({_living->name, rect->Size(), 0, _living.get()}, rect->Middle(), _tint);
}
