#pragma once
class CountingBalance;
class GemsUI;
class Rect;
class TicketsUI;

// A window to which rewards fly: where each kind lands. None where it has no place for it.
class IAnimatorTarget {
public:
    virtual ~IAnimatorTarget() = default;
    virtual Rect* InvestCoinTarget() { return nullptr; }
    virtual Rect* MoneyTarget() { return nullptr; }
    virtual Rect* GemsTarget() { return nullptr; }
    virtual Rect* TicketsTarget() { return nullptr; }
    virtual Rect* IceCreamTarget() { return nullptr; }
    virtual ::GemsUI* GemsUI() { return nullptr; } // the panels that count up meanwhile
    virtual ::TicketsUI* TicketsUI() { return nullptr; }
    virtual CountingBalance* HybridEventBalanceLabel() { return nullptr; }
};
