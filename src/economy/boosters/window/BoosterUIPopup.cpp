/*
 * Uses a booster at each tap and closes once none is left. The view raises OnClick with its
 * booster; OnActivateClick activates it and sends a pooled picture from the popup's icon to that
 * booster's button on the main screen, which gives a short punch when the picture lands.
 */
#include "economy/boosters/window/BoosterUIPopup.h"

#include <boost/describe/enum_to_string.hpp>

#include "core/pool/MPool.h"
#include "economy/boosters/BoosterBase.h"
#include "economy/boosters/window/BoosterUIPopupView.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/SwitchToRectTransform.h"
#include "engine/widgets/WidgetMotion.h"
#include "park/screen/GameScreen.h"
#include "ui/base/FlyingElementsCanvas.h"
#include "ui/base/MUI.h"
#include "ui/screen/ScreenButton.h"

static const ContentKind<BoosterUIPopup> boosterUIPopupKind;

void BoosterUIPopup::Initialize(BoosterBase& booster) { _view->Initialize(booster); }

void BoosterUIPopup::OnOpened() {
    Window::OnOpened();
    _openedDisposable.Add(_view->OnClick.Subscribe([this](BoosterBase* booster) { OnActivateClick(*booster); }));
}

void BoosterUIPopup::OnActivateClick(BoosterBase& booster) {
    // Activate takes one away without looking at the stock, so it is checked here.
    if (booster.Amount() > 0) {
        booster.Activate();
        FlyToMainScreen(booster);
    }
    // Asked anew after the use, so that using the last one closes the popup.
    if (booster.Amount() <= 0) CloseByFade();
}

void BoosterUIPopup::FlyToMainScreen(const BoosterBase& booster) const {
    static constexpr double Time = 0.5;
    const std::string name = boost::describe::enum_to_string(booster.Type(), "");
    const ScreenButton& button = _needs->mUI.GetWindow<GameScreen>().Button(name);
    Object& around = _needs->mUI.FlyingElements().Owner();
    const TemplateOf<PooledBehaviour> picture{&_needs->templates.Get("widgets/rewards/" + name)};
    PooledBehaviour& flying = _needs->mPool.Get(picture, {.parent = &around});
    Rect& rect = *flying.Owner().Find<Rect>();
    // Turns a widget's middle on screen into a position within the canvas of the flying picture,
    // so that start and target are in the same space.
    const auto placeOf = [&around](const Object& widget) {
        return SwitchToRectTransform(widget.Find<Rect>()->MiddleOnScreen(), around);
    };
    rect.SetSize(button._picture->Owner().Find<Rect>()->Size());
    rect.SetAnchoredPosition(placeOf(_view->Icon()));
    // The picture has the target's size from the start and is only scaled up to match the icon:
    // 200 wide against 80 begins at 2.5 and shrinks to 1.
    const float size = _view->Icon().Find<Rect>()->Size().x / rect.Size().x;

    MoveTo(Moving(), rect, placeOf(button._picture->Owner()), Time).With(Ease::InQuad);
    // Takes as long as the move, so the picture has arrived when it goes back to the pool.
    Moving().Scale(flying.Owner(), Vec3(1), Time).From(Vec3(size)).With(Ease::OutQuad).Then([this, &flying, &button] {
        flying.ReturnToPool();
        Object& target = button._picture->Owner();
        Moving().Kill(target); // the one before may have come just now
        // A punch that was cut short may leave any scale behind; without this, several uses in a
        // row could add up.
        target.SetLocalScale(Vec3(1));
        Moving().PunchScale(target, Vec3(0.3f), 0.3, 1);
    });
}
