#pragma once

class Container;
class Object;

// Makes and binds the services that stand in a part of a scene that is yet to wake.
void BindServices(Container& container, Object& all);
