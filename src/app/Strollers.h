#pragma once
class Process;
class Scene;

// The first park without its rules: people who only stroll about. To look at, and to measure.
void AddStrollers(Process& process, Scene& scene, int people);
