#include "platform/cloud/LocalCloud.h"

#include <spdlog/spdlog.h>
#include <unistd.h>

#include <boost/algorithm/string/case_conv.hpp>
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

// What the log says, and what those are told who listen.
void LocalCloud::Fail(std::string_view line, const std::string& what, const std::string& status) const {
    spdlog::warn("[Cloud] {} {}", line, status);
    OnCloudImplementationError.Raise(what + ' ' + status);
}

Task<> LocalCloud::Load() {
    const ServiceAnswer answer = co_await _needs->outsideServices.Call("cloud");
    if (answer == ServiceAnswer::Failed) co_return Fail("Save not opened error", "Save not opened", "Failed");
    spdlog::debug("[Cloud] Save opened");
    std::optional<CloudRecord> record;
    try {
        record = Read(answer == ServiceAnswer::Good ? folder / SaveName : fs::path());
    } catch (const std::exception& failure) {
        co_return Fail("data reading error", "Data reading error", failure.what());
    }
    if (!record) spdlog::debug("[Cloud] Dictionary is null");
    OnDataLoaded.Raise(record);
}

// One that isn't there yet is an empty one.
std::optional<CloudRecord> LocalCloud::Read(const fs::path& copy) {
    const bool isThere = fs::exists(fs::symlink_status(copy));
    std::error_code linkToNowhere;
    const bool isFile = fs::is_regular_file(copy, linkToNowhere); // a pipe would never end
    const std::string text = isFile ? ReadFile(copy) : "";
    spdlog::debug("[Cloud] Data read, processing binary");
    std::optional<CloudRecord> record = ReadCloudRecord(text);
    if (isThere && !record) {
        spdlog::error("[Cloud] {} can't be read: it is set aside, and the next one takes its place", copy.string());
        fs::rename(copy, FreeNameBeside(copy));
    }
    return record;
}

Task<> LocalCloud::Save(CloudRecord data, float totalPlayTime) {
    if (co_await _needs->outsideServices.Call("cloud") == ServiceAnswer::Failed)
        co_return Fail("Save not written", "Save not written", "Failed");
    try {
        Replace(folder / SaveName, WriteCloudRecord(data));
    } catch (const std::system_error& failure) {
        co_return Fail("Save not written", "Save not written", failure.what());
    }
    Describe(totalPlayTime);
    spdlog::debug("[Cloud] Save written succesfully!");
    co_await Load();
}

// Others can write to the folder, too: each device has a name of its own for what is not yet whole.
void LocalCloud::Replace(const fs::path& file, std::string_view text) const {
    ReplaceFile(file, text, file.string() + ".of-" + DeviceId());
}

// For people who look into the folder.
void LocalCloud::Describe(float totalPlayTime) const {
    const fs::path words = folder / (SaveName + std::string(".txt"));
    try {
        Replace(words, fmt::format("Saved game at {}\nPlayed: {:.0f} s\n",
                                   ParseForSaves(_needs->clock, _needs->clock.Now()), totalPlayTime));
    } catch (const std::system_error& failure) {
        spdlog::warn("[Cloud] {} stays as it was: {}", words.string(), failure.what());
    }
}
