#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Object.h"

// A button with a badge that says: something can be done here.
class MarkableButton : public Component {
public:
    Ref<Object> _marker;

    void SetMarker(bool isShown) { _marker->SetActive(isShown); }
    void Enable() override { Subscribe(); }
    void Disable() override { Unsubscribe(); }

protected:
    virtual void Subscribe() = 0;
    virtual void Unsubscribe() = 0;
};
BOOST_DESCRIBE_STRUCT(MarkableButton, (), (_marker))
