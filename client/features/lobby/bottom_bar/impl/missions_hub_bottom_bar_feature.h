/*
 * Drives the missions hub's button in the bottom bar. The hub model decides whether the button is
 * active, and three bindable flags for uncollected rewards decide its badge. Init binds the badge
 * update to these flags, so a change of one evaluates all three again. A click opens the seasons
 * view in its missions state.
 */
#pragma once

#include <algorithm>
#include <array>

#include "client/core/analytics/analytics_source_location.h"
#include "client/features/lobby/bottom_bar/impl/bottom_bar_feature.h"
#include "client/features/lobby/bottom_bar/ui/bottom_bar_feature_buttons.h"
#include "client/features/missions/missions_hub_analytics_model.h"
#include "client/features/missions/missions_hub_model.h"
#include "client/features/seasons/open_seasons_view_command.h"

namespace qs::lobby {

class MissionsHubBottomBarFeature final
    : public BottomBarFeature<BottomBarFeatureType::MissionsHub, GeneralBottomBarFeatureButton> {
  void Init() override {
    for (const auto* each : RewardFlags())
      each->Bind(Action(this, &MissionsHubBottomBarFeature::UpdateBadgeVisibility));
  }
  bool GetButtonActiveState() const override { return _hub.IsFeatureEnabled(); }
  void CheckFeatureAvailability() override { UpdateActiveState(GetButtonActiveState()); }
  void UpdateBadgeVisibility() override {
    // One true flag is enough: after the seasonal rewards are collected, the badge stays while
    // extra tiers still have some.
    SetBadgeActive(std::ranges::any_of(RewardFlags(), [](const auto* each) { return each->Value(); }));
  }
  void Click(const std::string&) override {
    using analytics::AnalyticsSourceLocation;
    // The event names fixed sources, so the location passed to Click is not used.
    _analytics.LogMissionsHubFeatureViewClicked(AnalyticsSourceLocation::MissionBottomBar,
                                                AnalyticsSourceLocation::LobbyLowerCase);
    _openSeasons.Execute(app::UIState::Missions, /*closePopups=*/false);
  }

  // The size must match the list. A missing entry would be a null pointer, which Init and
  // UpdateBadgeVisibility would dereference.
  std::array<bindings::IBindableProperty<bool>*, 3> RewardFlags() const {
    return {&_hub.HasAnyExtraTiersUncollectedRewards(), &_hub.HasAnySeasonalUncollectedRewards(),
            &_hub.HasAnyPersistenceUncollectedRewards()};
  }

  missions::IMissionsHubModel& _hub = Inject<missions::IMissionsHubModel>();
  missions::IMissionsHubAnalyticsModel& _analytics = Inject<missions::IMissionsHubAnalyticsModel>();
  seasons::IOpenSeasonsViewCommand& _openSeasons = Inject<seasons::IOpenSeasonsViewCommand>();
};

}  // namespace qs::lobby
