/*
 * Declares the presenter that fills the seasonal challenges view and claims milestones from it.
 * Its Initialize connects the model, time and animation events to the private methods; a claim
 * passes from OnClaimClicked through Claim to Collect and ends in OnAnimationsCompleted. The
 * services are references injected on construction, so Initialize can use them at once.
 */
#pragma once

#include "base/task.h"
#include "client/features/rewards/reward_types.h"
#include "client/features/seasons/challenges/seasonal_challenges_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
class IApplicationModel;
class ITimeManager;
}  // namespace qs::app
namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::missions {
class IMissionsHubAnalyticsModel;
class IMissionsHubModel;
class IMissionsModel;
}  // namespace qs::missions
namespace qs::rewards {
class IShowRewardPackRevealCommand;
class IUncollectedRewardsCollectionHelper;
}  // namespace qs::rewards
namespace qs::views {
class IQuellstarViewManager;
}
namespace qs::wallet {
class IUncollectedOrbWalletModel;
}

namespace qs::seasons {

class ISeasonModel;

// Claims one milestone at a time. A claim that has begun goes on when the player leaves.
class SeasonalChallengesPresenter final : public views::BasePresenter<SeasonalChallengesView> {
 public:
  void Initialize() override;

 private:
  // None accepts a click, Collecting covers the wait for the request, and Flying the wait for the
  // animations. A failed request passes through Flying too.
  enum class ClaimState { None, Collecting, Flying };

  void ShowChallenges() { View().SetSeasonalChallenges(_challenges); }
  void ShowTimeLeft(float);

  void OnClaimClicked(SeasonalChallengeMilestone milestone, Vector3 buttonPosition);
  // Sets `_claim` without looking at its old value, so the caller must check for None first.
  Task<> Claim(rewards::UncollectedRewardSeq rewards, Vector3 buttonPosition);
  // Yields false on an exception instead of passing it on, so Claim can reach the step that frees
  // the button again.
  Task<bool> Collect(rewards::UncollectedRewardSeq rewards, Vector3 buttonPosition);
  void OnAnimationsCompleted();

  ClaimState _claim = ClaimState::None;

  ISeasonModel& _seasons = Inject<ISeasonModel>();
  ISeasonalChallengesModel& _challenges = Inject<ISeasonalChallengesModel>();
  app::IApplicationModel& _application = Inject<app::IApplicationModel>();
  app::ITimeManager& _time = Inject<app::ITimeManager>();
  effects::ICollectionAnimationModel& _animations = Inject<effects::ICollectionAnimationModel>();
  missions::IMissionsHubAnalyticsModel& _hubAnalytics = Inject<missions::IMissionsHubAnalyticsModel>();
  missions::IMissionsHubModel& _hub = Inject<missions::IMissionsHubModel>();
  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
  rewards::IShowRewardPackRevealCommand& _reveal = Inject<rewards::IShowRewardPackRevealCommand>();
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  wallet::IUncollectedOrbWalletModel& _orbs = Inject<wallet::IUncollectedOrbWalletModel>();
};

}  // namespace qs::seasons
