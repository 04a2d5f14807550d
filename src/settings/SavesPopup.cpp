#include "settings/SavesPopup.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Label.h"
#include "monetisation/purchases/MIAPManager.h"
#include "park/levels/MGame.h"
#include "saves/SaveStore.h"

static const ContentKind<SavesPopup> savesPopupKind;

void SavesPopup::Construct(const MGame& game, const MIAPManager& purchases) {
    _lifetime.Add(game.GameLoaded.SubscribeOnce(
        [this] { In().tasks.Start("watch the saved game", In().life.Token(), Watch()); }));
    _lifetime.Add(purchases.PurchaseFailed.Subscribe([this](const StoreProduct&) {
        if (_needs->saveStore.IsRefused()) ContinueOpenByFade(); // over the shop
    }));
}

// On a device that is nearly full some writes succeed: once in a visit is enough.
Task<> SavesPopup::Watch() {
    const auto wasRescued = [this] { return _needs->saveStore.Find(SaveStore::WasRescued) != nullptr; };
    if (wasRescued()) {
        OpenByFade();
        co_await Until{[&] { return !wasRescued(); }};
    }
    co_await Until{[this] { return !IsOpened.Get() && _needs->saveStore.IsRefused(); }};
    OpenByFade();
}

void SavesPopup::OnOpened() {
    Window::OnOpened();
    _words->SetTerm(_needs->saveStore.Find(SaveStore::WasRescued) ? "SavesRescued" : "NothingIsSaved");
}

void SavesPopup::OnClosed() {
    Window::OnClosed();
    _needs->saveStore.Delete(SaveStore::WasRescued);
}
