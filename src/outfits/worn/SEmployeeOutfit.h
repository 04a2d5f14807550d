#pragma once
#include "core/systems/BaseSystem.h"
#include "outfits/items/OutfitBodyPart.h"
#include "outfits/worn/EmployeeOutfitInfo.h"
#include "outfits/worn/PreviewOutfitInfo.h"

class MInventory;
class OutfitItem;
struct OutfitItemConfig;

// Shows on the player's characters, in the park and in windows, what the player has put on.
class SEmployeeOutfit : public BaseSystem<EmployeeOutfitInfo, PreviewOutfitInfo> {
public:
    static void ApplyItem(Object& character, const OutfitItemConfig& item);
    static void RemoveItem(Object& character, OutfitBodyPart bodyPart);           // its own look shows again
    static void Dress(EmployeeOutfitInfo& employee, const MInventory& inventory); // in all that the player chose

protected:
    void OnInfoRegistered(EmployeeOutfitInfo& employee) override;
    void OnInfoRegistered(PreviewOutfitInfo& preview) override;

private:
    static Task<> Change(EmployeeOutfitInfo& employee, const MInventory& inventory);
    static void AnimateApply(PreviewOutfitInfo& preview, OutfitItem& item);

    friend Container;
    struct Needs {
        MInventory& mInventory;
    };
    Given<Needs> _needs;
};
