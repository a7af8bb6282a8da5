#pragma once

#include <array>

#include "client/core/app/ui_state.h"

namespace qs::utils {

// Which features are made for a wide screen only. What turns the screen is a view's own definition.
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
