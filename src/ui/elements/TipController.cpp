#include "ui/elements/TipController.h"

#include <stdexcept>

#include "core/pool/MPool.h"
#include "core/texts/RichText.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Rect.h"
#include "ui/base/BaseUI.h"
#include "ui/elements/ITipOwner.h"
#include "ui/elements/SpammedTip.h"

static const ContentKind<TipController> tipControllerKind;

void TipController::ShowTip(const ITipOwner& owner, bool wrap, TipDirection direction) const {
    static constexpr std::size_t LineLength = 20; // letters
    const Rect& point = owner.SpawnPoint();
    const Vec2 middle = _needs->baseUI.GetUIPositionCentred(Vec3(point.MiddleOnScreen(), 0));
    const auto place = [middle, alignment = owner.Alignment(), pointWidth = point.Size().x](float width) {
        const Vec2 overhang((width - pointWidth) / 2, 0);
        switch (alignment) {
            case ITipOwner::TipAlignment::Center:
                return middle;
            case ITipOwner::TipAlignment::Right:
                return middle - overhang;
            case ITipOwner::TipAlignment::Left:
                return middle + overhang;
        }
        throw std::invalid_argument("a tip stands in the middle, right or left");
    };
    Show(place, wrap ? WrapString(owner.Label(), LineLength) : owner.Label(), direction);
}

void TipController::ShowAt(Vec2 place, std::string words) const {
    const auto whole = [place, ui = &_needs->baseUI](float width) {
        return Vec2(ui->KeptWhole(place.x, width), place.y);
    };
    Show(whole, std::move(words), TipDirection::Up);
}

void TipController::Show(std::function<Vec2(float width)> place, std::string words, TipDirection direction) const {
    _needs->mPool.FreeAll(*_tip.it); // one at a time can be read
    _needs->mPool.Get(_tip, {.parent = &_parent->Owner(), .localScale = Vec3(1)})
        .Show(std::move(place), std::move(words), direction);
}

void TipController::OnClosed() const { _needs->mPool.FreeAll(*_tip.it); }
