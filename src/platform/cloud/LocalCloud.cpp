#include "platform/cloud/LocalCloud.h"

#include <spdlog/spdlog.h>
#include <unistd.h>

#include <boost/algorithm/string/case_conv.hpp>
#include <fstream>
#include <system_error>

#include "engine/content/Json.h"
#include "engine/content/Services.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Scenes.h"
#include "platform/OutsideServices.h"
#include "saves/PrefKeys.h"
#include "saves/ReplaceFile.h"
#include "saves/SaveStore.h"
#include "saves/UniqueId.h"
#include "saves/time/SavedTimes.h"

namespace fs = std::filesystem;

static const ServiceKind<LocalCloud, ICloudPlatformImplementation> localCloudKind;

std::string LocalCloud::DeviceId() const {
    if (const auto* id = _needs->saveStore.Find<std::string>(PrefKeys::CloudDeviceID)) return *id;
    const std::string id = boost::to_upper_copy(NewUniqueId());
    _needs->saveStore.Set(PrefKeys::CloudDeviceID, id);
    return id;
}

void LocalCloud::Start(const char* name, Task<> task) const {
    if (IsThere()) _needs->scenes.tasks.Start(name, _needs->scenes.life.Token(), std::move(task));
}

void LocalCloud::LogIn() { Start("log in to the cloud", Authenticate()); }
void LocalCloud::LoadCloudSave() { Start("load the cloud copy", Load()); }
void LocalCloud::SaveGame(const CloudRecord& data, float totalPlayTime) {
    Start("save the cloud copy", Save(data, totalPlayTime));
}

Task<> LocalCloud::Authenticate() {
    const ServiceAnswer answer = co_await _needs->outsideServices.Call("cloud");
    std::error_code failure;
    fs::create_directories(folder, failure);
    if (!failure && access(folder.c_str(), W_OK) != 0) failure.assign(errno, std::generic_category());
    if (failure) spdlog::error("[Cloud] Nothing can be kept in {}: {}", folder.string(), failure.message());
    _authenticated = answer != ServiceAnswer::Failed && !failure;
    spdlog::debug("[Cloud] {}", _authenticated ? "signed in" : "Auth failed!");
    AuthStatusChanged.Raise(_authenticated);
}

void LocalCloud::LogOut() {
    _authenticated = false;
    AuthStatusChanged.Raise(false);
}

void LocalCloud::Fail(const std::string& what) const {
    spdlog::warn("[Cloud] {}", what);
    OnCloudImplementationError.Raise(what);
}

Task<> LocalCloud::Load() {
    const ServiceAnswer answer = co_await _needs->outsideServices.Call("cloud");
    if (answer == ServiceAnswer::Failed) co_return Fail("Save not opened");
    std::optional<CloudRecord> record;
    try {
        if (answer == ServiceAnswer::Good) record = Read();
    } catch (const std::exception& failure) {
        co_return Fail(std::string("Data reading error: ") + failure.what());
    }
    OnDataLoaded.Raise(record);
}

std::optional<CloudRecord> LocalCloud::Read() const {
    const fs::path copy = folder / SaveName;
    if (!fs::exists(copy)) return {};
    std::optional<CloudRecord> record = ReadCloudRecord(ReadFile(copy));
    if (!record) {
        spdlog::error("[Cloud] {} can't be read: it is set aside, and the next one takes its place", copy.string());
        fs::rename(copy, copy.string() + ".damaged");
    }
    return record;
}

Task<> LocalCloud::Save(CloudRecord data, float totalPlayTime) {
    if (co_await _needs->outsideServices.Call("cloud") == ServiceAnswer::Failed) co_return Fail("Save not written");
    try {
        Write(data);
        Describe(totalPlayTime);
    } catch (const std::system_error& failure) {
        co_return Fail(std::string("Save not written: ") + failure.what());
    }
    spdlog::debug("[Cloud] Save written succesfully!");
    co_await Load();
}

void LocalCloud::Write(const CloudRecord& data) const {
    const fs::path copy = folder / SaveName;
    ReplaceFile(copy, WriteCloudRecord(data), copy.string() + ".of-" + DeviceId());
}

// For people who look into the folder.
void LocalCloud::Describe(float totalPlayTime) const {
    std::ofstream(folder / (SaveName + std::string(".txt"))) << fmt::format(
        "Saved game at {}\nPlayed: {:.0f} s\n", ParseForSaves(_needs->clock, _needs->clock.Now()), totalPlayTime);
}
