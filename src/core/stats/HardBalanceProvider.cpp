#include "core/stats/HardBalanceProvider.h"

#include <algorithm>

#include "saves/Codes.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "saves/Reach.h"

namespace {

constexpr int MostGems = 1'000'000'000; // they can be bought: only what would overflow is cut
constexpr std::uint32_t Mask = 0x5A17C3E9;

std::string Scrambled(int balance) {
    const std::uint32_t masked = static_cast<std::uint32_t>(balance) ^ Mask;
    std::vector<std::uint8_t> bytes;
    for (int shift = 0; shift < 32; shift += 8) bytes.push_back(static_cast<std::uint8_t>(masked >> shift));
    return ToBase64(bytes);
}

int Unscrambled(const std::string& text) {
    const std::vector<std::uint8_t> bytes = FromBase64(text);
    if (bytes.size() < 4) return 0;
    std::uint32_t masked = 0;
    for (std::size_t i = 0; i < 4; ++i) masked |= static_cast<std::uint32_t>(bytes[i]) << (8 * i);
    return static_cast<int>(masked ^ Mask);
}

} // namespace

void HardBalanceProvider::LoadData() {
    const std::string text = _prefs.GetString(PrefKeys::HardValue);
    std::string digest = _prefs.GetString(PrefKeys::HardHash);
    std::transform(digest.begin(), digest.end(), digest.begin(),
                   [](unsigned char c) { return static_cast<char>(std::tolower(c)); });
    _hardBalance.Set(!text.empty() && digest == Sha256Hex(text)
                         ? WithinReach("The number of gems", Unscrambled(text), MostGems)
                         : 0);
}

void HardBalanceProvider::Change(int amount) {
    _hardBalance.Notify(_hardBalance.Get() + amount);
    SaveData();
}

void HardBalanceProvider::SaveData() {
    const PrefsManager::Batch together(_prefs); // one without the other would load as no gems
    const std::string text = Scrambled(_hardBalance.Get());
    _prefs.SetString(PrefKeys::HardValue, text);
    _prefs.SetString(PrefKeys::HardHash, Sha256Hex(text));
}
