#pragma once
class MUI;
class Process;
class Scene;

// Makes in the process's container what all interfaces share: WidgetArt, Interface and WidgetTouches.
void AddInterface(Process& process);

// The windows of a park, from assets/windows/ParkUI.json, and the queue in which they wait. The scene's container
// gets MUI, also as BaseUI, and QueuedEventsController; it has the scene's Tweens already.
MUI& AddParkUI(Process& process, Scene& scene);
