#pragma once

class Button;

// What a tap buys for the park's money.
class IPriced {
public:
    virtual ~IPriced() = default;
    virtual ::Button& Button() const = 0;
    virtual double Cost() const = 0;
    virtual bool IsTooDear() const = 0; // now
};
