#include "monetisation/shop/window/OpensShop.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Button.h"
#include "monetisation/shop/window/ShopButton.h"
#include "monetisation/shop/window/ShopWindow.h"
#include "tutorials/LessonGuard.h"
#include "tutorials/TutorialSystem.h"
#include "ui/base/MUI.h"

static const ContentKind<OpensShop> opensShopKind;

void OpensShop::Construct() {
    Owner().SetActive(false);
    Container& park = In().beside ? In().beside->container : In().container;
    if (!park.Has<ShopButton>()) return; // no shop here
    _lifetime.Add(FirstTrue(park.Get<ShopButton>().Shown, [this] { Owner().SetActive(true); }));
}

void OpensShop::Wake() {
    auto& button = *Owner().Find<Button>();
    if (In().container.Has<TutorialSystem>())
        _lifetime.Add(In().container.Get<TutorialSystem>().Guard().IsLessonOn().Subscribe(
            [&button](bool isOn) { button.SetInteractable(!isOn); }));
    _lifetime.Add(button.Clicked.Subscribe([this] {
        auto& shop = _needs->mUI.GetWindow<ShopWindow>();
        if (!_section.empty())
            _lifetime.Add(shop.BaseOpened.SubscribeOnce([this, &shop](Window*) { shop.FocusOn(_section); }));
        if (_closes) _closes->CloseByButton();
        if (In().beside)
            _needs->mUI.ShowWindowByFade<ShopWindow>();
        else
            In().container.Get<ShopButton>().OpenShop();
    }));
}
