#pragma once
class Process;
class Scene;

// Makes in the process's container the services that the start of the game asks, and the cover between scenes. After
// AddSaves, AddInterface and AddScenes.
void AddStart(Process& process);

// The scene that starts the game, behind its loading screen.
void AddBootstrap(Process& process, Scene& scene);
