#pragma once
#include <string>

class MUI;
class Process;
class Scene;

// Makes in the process's container what all interfaces share: WidgetArt, Interface and WidgetTouches.
void AddInterface(Process& process);

// The windows of a scene, those of a park unless another template is named, and the queue in which they wait. The
// scene's container gets MUI, also as BaseUI, and QueuedEventsController; it has what the windows ask for already.
MUI& AddParkUI(Process& process, Scene& scene, const std::string& of = "windows/ParkUI");
