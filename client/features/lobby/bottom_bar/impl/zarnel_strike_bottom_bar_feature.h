/*
 * Declares the bottom bar feature for the Zarnel strikes, whose button carries progress, a badge
 * and a countdown. Calls from the base class and events from the models meet in RefreshAppearance,
 * which uses the two helpers after it. The models are held by reference and only declared here;
 * the source file includes their headers.
 */
#pragma once

#include "client/features/lobby/bottom_bar/impl/bottom_bar_feature.h"
#include "client/features/lobby/bottom_bar/ui/bottom_bar_feature_buttons.h"

namespace qs::app {
class IServerTimeProvider;
class ITimeManager;
}  // namespace qs::app
namespace qs::missions {
class IMissionsModel;
}
namespace qs::rewards {
class IUncollectedRewardsModel;
}
namespace qs::views {
class IQuellstarViewManager;
}
namespace qs::zarnel {
class IZarnelStrikesModel;
class ZarnelStrikesAnalyticsModel;
}  // namespace qs::zarnel

namespace qs::lobby {

class ZarnelStrikeBottomBarFeature final
    : public BottomBarFeature<BottomBarFeatureType::ZarnelStrike, ZarnelStrikeBottomBarFeatureButton> {
  void Init() override;
  bool GetButtonActiveState() const override;
  void CheckFeatureAvailability() override { UpdateActiveState(GetButtonActiveState()); }
  void Click(const std::string& sourceLocation) override;
  void UpdateBadgeVisibility() override { RefreshAppearance(); }

  // May be called without a button: it then corrects the active state at most.
  void RefreshAppearance();
  float Progress() const;
  // Sets the timer only. RefreshAppearance ends with it too, so a redrawn button need not wait for
  // the next tick.
  void RefreshCountdown();
  // The argument is ignored, since the countdown is worked out anew from the end time and missed
  // ticks cannot make it drift.
  void OnTimeChanged(float) { RefreshCountdown(); }

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  zarnel::IZarnelStrikesModel& _strikes = Inject<zarnel::IZarnelStrikesModel>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
  rewards::IUncollectedRewardsModel& _rewards = Inject<rewards::IUncollectedRewardsModel>();
  zarnel::ZarnelStrikesAnalyticsModel& _analytics = Inject<zarnel::ZarnelStrikesAnalyticsModel>();
  app::ITimeManager& _time = Inject<app::ITimeManager>();
};

}  // namespace qs::lobby
