/*
 * Declares the lobby widget and the presenter that fills it. The view holds references to its
 * parts and has no logic; the presenter listens to the models and writes their state into it. The
 * widget can be hidden by its main panel, locked by its padlock, or shown with progress and a
 * badge.
 */
#pragma once

#include "client/gui/views/base_presenter.h"
#include "client/gui/views/sub_view.h"
#include "client/gui/widgets/base_display_timer.h"
#include "client/gui/widgets/base_progress_bar.h"
#include "client/gui/widgets/lock_animation_component_view.h"
#include "engine/ui/button.h"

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

class ZarnelStrikesModel;

// The strikes' widget for a lobby: the day's progress, and a badge for rewards that wait.
class ZarnelStrikesLobbyView final : public views::SubView {
 public:
  Ref<Button> StrikesButton{"_zarnelStrikesButton"};
  Ref<widgets::BaseDisplayTimer> RewardTimer{"_rewardTimer"};
  // Shown when rewards wait and also when there is no progress yet.
  Ref<GameObject> RewardReadyPanel{"_rewardReadyPanel"};
  Ref<GameObject> MainPanel{"_mainPanel"};
  Ref<widgets::BaseProgressBar> ProgressBar{"_progressBar"};
  Ref<Text> RewardsCount{"_rewardsCountText"};
  Ref<widgets::LockAnimationComponentView> Padlock{"_lockAnimationComponentView"};
};

class ZarnelStrikesLobbyPresenter final : public views::BasePresenter<ZarnelStrikesLobbyView> {
 public:
  void Initialize() override;

 private:
  void UpdateViewAppearance();
  // Completed objectives as a fraction of the count that the reward asks for. A result of 0 also
  // switches the badge to "!", so it is more than a number for the bar.
  float Progress() const;
  // The new time is ignored, as ShowTimeLeft reads the server's clock itself.
  void OnTimeChanged(float) { ShowTimeLeft(); }
  void ShowTimeLeft();
  void OpenStrikes();

  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  app::ITimeManager& _time = Inject<app::ITimeManager>();
  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
  rewards::IUncollectedRewardsModel& _rewards = Inject<rewards::IUncollectedRewardsModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  ZarnelStrikesModel& _strikes = Inject<ZarnelStrikesModel>();
};

}  // namespace qs::zarnel
