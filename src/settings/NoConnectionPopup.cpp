#include "settings/NoConnectionPopup.h"

#include "config/remote/MRemoteConfig.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Button.h"
#include "platform/OutsideServices.h"

namespace RemoteKeys {
static const RemoteKey<bool> UseNoConnection{"use_no_connection"};
} // namespace RemoteKeys

static const ContentKind<NoConnectionPopup> noConnectionPopupKind;

void NoConnectionPopup::Wake() {
    _disposable.Add(_retryBtn->Clicked.Subscribe([this] { CheckConnection(); }));
    In().tasks.Start("watch the connection", In().life.Token(), Watch());
}

// The switch can also come with an update.
Task<> NoConnectionPopup::Watch() {
    for (;;) {
        co_await UnscaledSeconds{CheckEach};
        if (_needs->mRemoteConfig.GetBooleanValue(RemoteKeys::UseNoConnection)) CheckConnection();
    }
}

void NoConnectionPopup::CheckConnection() { _overlay->SetActive(!_needs->outsideServices.IsOnline()); }
