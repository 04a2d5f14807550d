#pragma once

class MAudio;
class Process;
class Scene;

// Makes in the process's container AudioConfig, MBackMusic and MVibration. Needs the saves and the scenes.
void AddAudio(Process& process);

// Makes the scene's MAudio. It is silent until it is enabled.
MAudio& AddSceneAudio(Process& process, Scene& scene);
