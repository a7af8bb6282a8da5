/*
 * Declares the link between the strikes screen and the game's state: references to injected models
 * and services on one side, handlers for the screen's events on the other. OnCollectPressed takes
 * what the view's CollectPressed event carries, the objective and the button's position, and
 * starts the Collect task with them. A change of time leads to ShowTimeLeft. The last fields keep
 * a record of what is on screen, separate from the models.
 */
#pragma once

#include <string>
#include <utility>

#include "base/task.h"
#include "base/time.h"
#include "client/features/zarnel/strikes/ui/zarnel_strikes_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::account {
class IUserFlagsModel;
}
namespace qs::analytics {
class IInteractionAnalyticsModel;
}
namespace qs::app {
class IServerTimeProvider;
class ITimeManager;
class IUIStateModel;
}  // namespace qs::app
namespace qs::marketing {
class IShowAdsWithoutRewardsCommand;
// Declaring the scoped enum without its values is enough to pass it by value to OnAdEnded. Its
// underlying type is thereby int, and the definition must agree.
enum class WatchAdResponse;
}  // namespace qs::marketing
namespace qs::missions {
class IMissionsModel;
struct Mission;
}  // namespace qs::missions
namespace qs::rewards {
class IShowRewardPackRevealCommand;
class IUncollectedRewardsCollectionHelper;
class IUncollectedRewardsModel;
}  // namespace qs::rewards
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::zarnel {

class ZarnelStrikesAdsFacade;
class ZarnelStrikesAnalyticsModel;
class ZarnelStrikesModel;

// The payload is the place from which the player came.
class ZarnelStrikesPresenter final : public views::BaseClosablePresenter<ZarnelStrikesView>,
                                     public views::IPayloadReceiver<std::string> {
 public:
  // The string is taken by value and moved, so a caller that hands over a temporary pays for no
  // copy.
  void SetPayload(std::string sourceLocation) override { _sourceLocation = std::move(sourceLocation); }
  void Initialize() override;
  void Dispose() override;

 private:
  void ShowIntroductionOnce();
  void OpenInfo();
  void OpenWeeklyRewards();

  void OnMissionsUpdated();
  void OnStrikesUpdated();
  void OnRewardsUpdated();
  // The event's float is dropped, since a tick merely prompts a refresh of the timers.
  void OnTimeChanged(float) { ShowTimeLeft(); }

  void RememberMission();
  std::size_t CountUncollectedRewards() const;
  bool ShouldPlayOrbUpgradeAnimation() const;

  void ShowData();
  void ShowDailyMission(const missions::Mission& mission);
  void ShowTimeLeft();

  // Bridges a plain event handler and a coroutine. The shared pointer moves into the task's own
  // parameter, so the objective outlives the row that was pressed, even if the rows are rebuilt
  // while the task waits.
  void OnCollectPressed(std::shared_ptr<const missions::Objective> objective, Vector3 position) {
    Spawn(Collect(std::move(objective), position));
  }
  Task<> Collect(std::shared_ptr<const missions::Objective> objective, Vector3 position);
  void WatchAd();
  void OnAdEnded(marketing::WatchAdResponse response);

  // These references are bound during construction and cannot be changed later, so the injected
  // objects must outlive the presenter.
  account::IUserFlagsModel& _userFlags = Inject<account::IUserFlagsModel>();
  analytics::IInteractionAnalyticsModel& _interactions = Inject<analytics::IInteractionAnalyticsModel>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  app::ITimeManager& _time = Inject<app::ITimeManager>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  marketing::IShowAdsWithoutRewardsCommand& _showAds = Inject<marketing::IShowAdsWithoutRewardsCommand>();
  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
  notifications::INotificationsModel& _notifications = Inject<notifications::INotificationsModel>();
  rewards::IShowRewardPackRevealCommand& _reveal = Inject<rewards::IShowRewardPackRevealCommand>();
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();
  rewards::IUncollectedRewardsModel& _rewards = Inject<rewards::IUncollectedRewardsModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  ZarnelStrikesAdsFacade& _ads = Inject<ZarnelStrikesAdsFacade>();
  ZarnelStrikesAnalyticsModel& _analytics = Inject<ZarnelStrikesAnalyticsModel>();
  ZarnelStrikesModel& _strikes = Inject<ZarnelStrikesModel>();

  std::string _sourceLocation;

  // What the screen shows.
  std::string _missionId;  // empty without a mission
  int _completedObjectives = 0;
  std::size_t _uncollectedRewards = 0;
  DateTime _endOfWeek;
};

}  // namespace qs::zarnel
