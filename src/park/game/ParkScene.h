#pragma once
class Process;
class Scene;

// Makes the running park in a new scene: its services, the rules, and the level that the player has reached.
void AddPark(Process& process, Scene& scene);
