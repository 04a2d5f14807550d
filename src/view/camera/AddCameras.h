#pragma once
class MCamera;
class Process;
class Scene;

// Makes the cameras of a park, and what feels the player's fingers on it.
MCamera& AddCameras(Process& process, Scene& scene);
