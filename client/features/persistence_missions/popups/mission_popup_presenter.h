#pragma once

#include <memory>
#include <set>
#include <string>
#include <vector>

#include "base/container.h"
#include "base/task.h"
#include "base/time.h"
#include "client/core/app/ui_state.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/gui/views/base_presenter.h"

namespace qs::analytics {
class IInteractionAnalyticsModel;
}
namespace qs::app {
class IServerTimeProvider;
class ITimeManager;
class IUIStateModel;
}  // namespace qs::app
namespace qs::missions {
class IMissionsHubAnalyticsModel;
class IMissionsHubModel;
class IMissionsModel;
struct Mission;
struct Objective;
}  // namespace qs::missions
namespace qs::rewards {
class IRefreshUncollectedRewardsAndOrbBalanceCommand;
class IShowRewardPackRevealCommand;
class IUncollectedRewardsModel;
}  // namespace qs::rewards
namespace qs::seasons {
class IOpenSeasonsViewCommand;
}
namespace qs::slots {
class IUnifiedPlayer;
}
namespace qs::views {
class IManagedView;
class IQuellstarViewManager;
}  // namespace qs::views
namespace qs::widgets {
class ITimerViewModel;
}

namespace qs::persistence_missions {

// The base of the popups in which the player claims the rewards of a persistence mission.
class MissionPopupPresenter : public views::ClosablePresenter {
 public:
  void Dispose() override;

 protected:
  using MissionPtr = std::shared_ptr<missions::Mission>;
  using ObjectivePtr = std::shared_ptr<missions::Objective>;

  // Call it first. The state is active until the popup closes.
  void SetUp(app::UIState state, MissionPtr mission, std::vector<rewards::RewardSourceType> sources);
  const MissionPtr& Mission() const { return _mission; }  // may be null

  // Call it once. The time may be up already.
  void StartCountdown(DateTime missionEnd);
  bool IsTimeUp() const;
  virtual void ShowTimeLeft(TimeSpan timeLeft) = 0;  // at once, then every frame; zero at the end
  virtual void OnTimeExpired() = 0;                  // once, in the next frame at the earliest

  rewards::UncollectedRewardList WaitingRewards() const { return Collection.UncollectedRewards().ToVector(); }
  bool IsCompletedAndCollected() const;
  std::int64_t TotalBet() const;

  // Rewards that the player can claim have arrived since the popup opened: it may open before the client has heard of
  // the reward for the latest milestone.
  virtual void OnRewardsArrived() = 0;

  // Returns false if it failed, after the player has seen the error. If the popup closes meanwhile, the claim goes on,
  // but opens no orbs.
  Task<bool> Claim(ObjectivePtr objective, Vector3 buttonPosition, bool opensOrbsAbove);
  // Replaces the popup by one for all rewards that wait. Without any, it just closes.
  void OfferWaitingRewards(const views::IManagedView& popup);

  bool IsMissionsHubEnabled() const;
  void LogMissionsHubClicked();

  rewards::IUncollectedRewardsCollectionHelper& Collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();
  analytics::IInteractionAnalyticsModel& Interactions = Inject<analytics::IInteractionAnalyticsModel>();
  missions::IMissionsModel& Missions = Inject<missions::IMissionsModel>();
  rewards::IRefreshUncollectedRewardsAndOrbBalanceCommand& RefreshRewards =
      Inject<rewards::IRefreshUncollectedRewardsAndOrbBalanceCommand>();
  // Shared, because a popup that it asks first may replace this one.
  const std::shared_ptr<seasons::IOpenSeasonsViewCommand> OpenSeasons =
      InjectShared<seasons::IOpenSeasonsViewCommand>();

 private:
  void OnRewardsUpdated();
  std::set<std::string> FindObjectivesWithRewards() const;
  void FetchNextRound();

  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  app::ITimeManager& _timeManager = Inject<app::ITimeManager>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  missions::IMissionsHubAnalyticsModel& _hubAnalytics = Inject<missions::IMissionsHubAnalyticsModel>();
  missions::IMissionsHubModel& _hub = Inject<missions::IMissionsHubModel>();
  rewards::IShowRewardPackRevealCommand& _reveal = Inject<rewards::IShowRewardPackRevealCommand>();
  rewards::IUncollectedRewardsModel& _uncollectedRewards = Inject<rewards::IUncollectedRewardsModel>();
  slots::IUnifiedPlayer& _player = Inject<slots::IUnifiedPlayer>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();

  app::UIState _state{};
  MissionPtr _mission;
  std::shared_ptr<widgets::ITimerViewModel> _countdown;
  std::set<std::string> _objectivesWithRewards;  // by their ids
  bool _isClosed = false;
};

}  // namespace qs::persistence_missions
