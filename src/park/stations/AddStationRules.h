#pragma once
class Object;

// The rules of those kinds of station that do more than serve one visitor after the other.
void AddStationRules(Object& rules);
