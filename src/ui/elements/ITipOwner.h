#pragma once
#include <string>

class Rect;

// Something that can say why it can't be used yet.
class ITipOwner {
public:
    enum class TipAlignment { Center, Right, Left };
    virtual ~ITipOwner() = default;

    virtual TipAlignment Alignment() const { return TipAlignment::Center; }
    virtual const Rect& SpawnPoint() const = 0; // what the tip belongs to
    virtual std::string Label() const = 0;
};
