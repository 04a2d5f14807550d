#pragma once
#include "engine/scene/Given.h"
#include "ui/elements/InnerPopup.h"

class Label;
class Texts;

// Explains what an idea is good for. A tap anywhere closes it.
class AbilityInfoPopup : public InnerPopup {
public:
    Ref<Label> _description;

    void Open(const std::string& description, const std::string& value); // a term, and what stands in it for {0}

private:
    friend Container;
    struct Needs {
        Texts& texts;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(AbilityInfoPopup, (InnerPopup), (_description))
