#pragma once
class Process;

// Makes in the process's container what changes scenes: SceneList, MPrefabLoader and MSceneLoader.
void AddScenes(Process& process);
