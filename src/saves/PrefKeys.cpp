#include "saves/PrefKeys.h"

#include <algorithm>
#include <iterator>

using K = PrefKeys;

static constexpr std::string_view Ints[] = {K::BallsTotalTaps,
                                            K::LevelUpgradeTutorialForceCompleted,
                                            K::GameStartIsEnded,
                                            K::HasPackedShown,
                                            K::PlayerFirstSession,
                                            K::FirstRewardShown,
                                            K::SoundEnabled,
                                            K::MusicEnabled,
                                            K::FirstSession,
                                            K::AbTestNumber,
                                            K::HapticEnabled,
                                            K::LevelNumber,
                                            K::SessionNumber,
                                            K::BusinessBooks,
                                            K::GoldenDust,
                                            K::Tickets,
                                            K::UpgradeMenuTutorialArrowClosed,
                                            K::UpgradeMenuTutorialArrowShown,
                                            K::CountableTutorialArrowAmount,
                                            K::IsLevelUpScreenClosed,
                                            K::PushableTutorialShown,
                                            K::PromoCodeUsedPrefix,
                                            K::CommunityVisitPrefix,
                                            K::LastAdditionalKeyType,
                                            K::IsAuthorized,
                                            K::AttrAttempts};
static constexpr std::string_view Floats[] = {K::BundleVersion, K::AllGameTime};

const char* PrefKeys::TypeOf(std::string_view key) {
    if (std::ranges::find(Ints, key) != std::end(Ints)) return "int";
    return std::ranges::find(Floats, key) != std::end(Floats) ? "float" : "string";
}
