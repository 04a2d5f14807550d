#pragma once
#include <string>

#include "engine/content/Read.h"

// A setting that names a recipe: "nature/Palm" for assets/models/nature/Palm.json. There must be such a recipe.
struct RecipeName {
    std::string name;
};
void Read(const json::value& value, RecipeName& out, Reading&, const Place& at);
