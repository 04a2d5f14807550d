/*
 * Dresses characters from the inventory's applied items, which are the one source of what is worn.
 * An employee is dressed when its info registers and again after each piece is added or removed,
 * at once or after a delay. A preview character isn't dressed here: it waves when it registers,
 * then plays an animation for each piece that is added.
 */
#include "outfits/worn/SEmployeeOutfit.h"

#include <boost/describe/enum_to_string.hpp>

#include "engine/content/ContentKind.h"
#include "engine/motion/Animator.h"
#include "engine/world/models/Figure.h"
#include "outfits/inventory/MInventory.h"

static const ContentKind<SEmployeeOutfit> sEmployeeOutfitKind;

static std::string NameOf(OutfitBodyPart bodyPart) { return boost::describe::enum_to_string(bodyPart, ""); }

void SEmployeeOutfit::ApplyItem(Object& character, const OutfitItemConfig& item) {
    character.FindBelow<Figure>()->Wear(NameOf(item.BodyPart), item.MeshRenderer);
}

void SEmployeeOutfit::RemoveItem(Object& character, OutfitBodyPart bodyPart) {
    character.FindBelow<Figure>()->Wear(NameOf(bodyPart), {});
}

void SEmployeeOutfit::Dress(EmployeeOutfitInfo& employee, const MInventory& inventory) {
    const auto& worn = inventory.AppliedItems();
    // Goes through the body parts and not through the worn pieces, so that a part without a piece
    // is cleared too. The result depends on the inventory alone, so dressing twice does no harm.
    for (const auto bodyPart : {OutfitBodyPart::Head, OutfitBodyPart::Body, OutfitBodyPart::Legs}) {
        if (const MInventory::Item* item = worn.Find(bodyPart))
            ApplyItem(employee.Owner(), (*item)->Config);
        else
            RemoveItem(employee.Owner(), bodyPart); // taken off while the character was away
    }
}

void SEmployeeOutfit::OnInfoRegistered(EmployeeOutfitInfo& employee) {
    Dress(employee, _needs->mInventory);
    const auto& worn = _needs->mInventory.AppliedItems();
    // Which piece has changed doesn't matter, as Dress sets all three parts. Adding and removing
    // can therefore share this.
    const auto change = [this, &employee](OutfitBodyPart, const MInventory::Item&) {
        if (employee._changesAfter <= 0) return Dress(employee, _needs->mInventory);
        In().tasks.Start("change clothes", employee.WhileActive(), Change(employee, _needs->mInventory));
    };
    WhileBothLast(employee, worn.Added.Subscribe(change));
    WhileBothLast(employee, worn.Removed.Subscribe(change));
}

// The inventory is read after the wait, so the character gets what is worn by then, even if more
// has changed in between.
Task<> SEmployeeOutfit::Change(EmployeeOutfitInfo& employee, const MInventory& inventory) {
    co_await Seconds{employee._changesAfter};
    Dress(employee, inventory);
}

// It is there only while its window is open.
void SEmployeeOutfit::OnInfoRegistered(PreviewOutfitInfo& preview) {
    preview.Animator->SetTrigger("Waving");
    WhileBothLast(preview,
                  _needs->mInventory.AppliedItems().Added.Subscribe(
                      [&preview](OutfitBodyPart, const MInventory::Item& item) { AnimateApply(preview, *item); }));
}

void SEmployeeOutfit::AnimateApply(PreviewOutfitInfo& preview, OutfitItem& item) {
    // Reads and clears the piece's flag in one step. A new piece for the head triggers
    // "FirstTime", and the next time "Head".
    const bool isFirstTime = std::exchange(item.Data.FirstTimeApplied, false);
    preview.Animator->SetTrigger(isFirstTime ? "FirstTime" : NameOf(item.BodyPart()));
}
