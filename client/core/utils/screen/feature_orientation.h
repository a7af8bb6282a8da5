#pragma once

#include <array>

#include "client/core/app/ui_state.h"

namespace qs::utils {

// Lists the landscape-only features. It does not rotate the screen; each view's definition controls that.
struct FeatureOrientation {
  using enum app::UIState;

  static constexpr std::array ForcedLandscapeStates{
      UncollectedRewards,    Missions,          Leaderboard,         Rewards,          Constellation,
      SeasonalConstellation, RewardPackReveal,  PersistenceSpaceMap, PersistenceV3,    Profile,
      CollectablesHome,      CollectablesTrade, SeasonNew,           Upsale,           PlanetPopup,
      StarCompletePopup,     LiveOps,           WaitingForAds,       WaitForAdRewards, PiggyBankPopup};
  static constexpr std::array IgnoredStatesForOrientation{PassThroughState};
};

}  // namespace qs::utils
