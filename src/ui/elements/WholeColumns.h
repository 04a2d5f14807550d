#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"

// Makes a window as wide as the columns that fit beside each other: one on a phone, more on a computer.
class WholeColumns : public Component {
public:
    float _column = 100, _gap = 0, _margins = 0; // units; the last one left and right of all together
    int _most = 3;

    void Enable() override { Fit(); }
    void LateUpdate() override { Fit(); } // a computer's window may be made wider meanwhile

private:
    void Fit() const;
};
BOOST_DESCRIBE_STRUCT(WholeColumns, (), (_column, _gap, _margins, _most))
