#pragma once
#include "core/Process.h"
#include "engine/content/Services.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/Rect.h"
#include "start/process/AddInterface.h"
#include "ui/base/MUI.h"

// A scene with a canvas of 1242 x 2208 pixels, one a unit, and fingers to touch it.
struct Showing {
    Process process{SPLASHVALE_SOURCE_ASSETS};
    Scene* scene = nullptr;
    Object* canvas = nullptr;

    Showing() {
        AddInterface(process);
        process.screen.Size.Set(Canvas::TargetResolution);
        scene = &process.scenes.Add("Test");
        canvas = &scene->Root().AddChild("Canvas");
        canvas->Add<Rect>();
        canvas->Add<Canvas>();
    }

    // The interface of a scene that has no windows of its own yet.
    MUI& AddWindows() {
        FillScene(*scene, "windows/PlainUI");
        return scene->container.Get<MUI>();
    }

    // At a place that counts from the middle of the screen.
    Object& Put(const std::string& widget, Vec2 place, Object* parent = nullptr) {
        Object& made = process.templates.Instantiate(widget, parent ? *parent : *canvas);
        made.Find<Rect>()->_position = place;
        made.SetActive(true);
        return made;
    }

    void Wait(double seconds) {
        for (long i = 0; i < std::lround(seconds * Clock::StepsPerSecond); ++i) process.scenes.Step();
    }
    void Touch(TouchPhase phase, Vec2 place) {
        process.touches.Add({0, phase, Canvas::TargetResolution * 0.5f + place});
        process.scenes.Step();
    }
    void Tap(Vec2 place) {
        Touch(TouchPhase::Down, place);
        Touch(TouchPhase::Up, place);
    }
};
