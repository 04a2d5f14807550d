#pragma once
class Kinds;

// The engine's components that content can name. Each folder lists its own in its Kinds.cpp.
void AddCameraKinds(Kinds& kinds);
void AddColliderKinds(Kinds& kinds);
void AddModelKinds(Kinds& kinds);
void AddMotionKinds(Kinds& kinds);
void AddNavigationKinds(Kinds& kinds);
void AddParticleKinds(Kinds& kinds);
void AddWidgetKinds(Kinds& kinds);
