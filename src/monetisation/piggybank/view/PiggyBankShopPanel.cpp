#include "monetisation/piggybank/view/PiggyBankShopPanel.h"

#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "monetisation/piggybank/view/MilestoneBar.h"

static const ContentKind<PiggyBankShopPanel> piggyBankShopPanelKind;

void PiggyBankShopPanel::Enable() {
    PiggyBankView::Enable();
    _timerRect->SetLocalScale(Vec3(1));
    _needs->tweens.InOrder()
        .Pause(0.6)
        .Append(_needs->tweens.PunchScale(*_timerRect, Vec3(0.2f), 0.4, 2, 1))
        .Forever()
        .While(WhileActive());
}
