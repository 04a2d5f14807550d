#pragma once

class Object;
class TipsInfo;

// Where money is paid.
struct IIncomeStation {
    virtual ~IIncomeStation() = default;
    virtual double Income() const = 0; // of one service, before what the visitor and luck make of it
    virtual ::TipsInfo* TipsInfo() const = 0;
};

// Where the money that was paid shows.
struct IMoneyParticleOwner {
    virtual ~IMoneyParticleOwner() = default;
    virtual Object* MoneyParticlePoint() const = 0;
    virtual Object* Till() const { return nullptr; } // bounces as coins fall into it
};
