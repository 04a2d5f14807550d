#pragma once

// A component of a card or section that follows the shop.
class IShopElement {
public:
    virtual ~IShopElement() = default;
    virtual void OnShopOpened() {} // also while its object is hidden
    virtual void OnShopClosed() {} //
    virtual bool HasActiveOffer() const {
        return false;
    } // something can be had without money: the shop's button is marked
    virtual bool HasFreeOffer() const { return false; } // and without an ad, too
};
