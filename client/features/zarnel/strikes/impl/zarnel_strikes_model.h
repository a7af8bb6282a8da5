#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "api/init/forward.h"
#include "base/task.h"
#include "client/core/wiring/model.h"
#include "client/features/missions/missions_model.h"
#include "client/features/zarnel/strikes/impl/zarnel_strikes_data.h"
#include "client/features/zarnel/zarnel_strikes_model.h"

namespace qs::account {
class IUserService;
}
namespace qs::api::zarnel_strike {
class IZarnelStrikeApi;
}
namespace qs::app {
class IPersistentStoreModel;
class IServerTimeProvider;
class ITimeManager;
class IUIStateModel;
}  // namespace qs::app
namespace qs::network {
class IDataRouterService;
}
namespace qs::notifications {
class INotificationsModel;
}
namespace qs::rewards {
class IRefreshUncollectedRewardsAndOrbBalanceCommand;
}
namespace qs::slots {
class IUnifiedPlayer;
}

namespace qs::zarnel {

class ZarnelStrikesAnalyticsModel;

// Each day is a mission, and each week a period that the strikes' own backend describes. The strikes are available
// while there are both.
class ZarnelStrikesModel final : public Model, public IZarnelStrikesModel {
 public:
  void Initialize() override;
  void Reset() override;

  bool IsAvailable() const override { return _mission && _data; }
  std::shared_ptr<missions::Mission> ZarnelStrikesMission() const override { return _mission; }
  bool AsyncRewardsInProgress() const override { return !_unannouncedPeriods.empty(); }
  void AsyncPopupShown() override;

  // The running week, or null.
  const std::shared_ptr<const zarnel::ZarnelStrikesData>& ZarnelStrikesData() const { return _data; }
  // Fetches the week. If that fails, there is none until the next fetch.
  Task<> FetchStatus();
  void RefreshZarnelStrikes() { FetchStatus().Ignore(); }

  // The screen plays two animations once: one when the day's reward is reached, one for each new orb level.
  bool DidSeeRewardUnlock() const;
  void MarkRewardUnlockSeen();
  bool DidSeeOrbUpgrade() const;
  void MarkOrbUpgradeSeen();
  void ResetAnimationFlags();

  int ShownNotifications = 0;                  // the strikes' banners on the screen
  bool ShouldShowZarnelStrikesUnlock = false;  // the lobby's widget plays its unlock animation once

 private:
  void OnInitData(const std::shared_ptr<api::init::IInitData>&) { RefreshZarnelStrikes(); }
  void Apply(const api::zarnel_strike::IZarnelStrikeStatusResponse& status);

  void UpdateZarnelStrikes();
  std::shared_ptr<missions::Mission> FindRunningMission() const;
  void OnObjectivesCompleted(const missions::ObjectiveList& completed);
  void QueueNotification();
  void OnPlayEnded();

  std::string KeyOf(std::string_view mark) const;
  DateTime Now() const;

  account::IUserService& _user = Inject<account::IUserService>();
  api::zarnel_strike::IZarnelStrikeApi& _api = Inject<api::zarnel_strike::IZarnelStrikeApi>();
  app::IPersistentStoreModel& _store = Inject<app::IPersistentStoreModel>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  app::ITimeManager& _timeManager = Inject<app::ITimeManager>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
  network::IDataRouterService& _router = Inject<network::IDataRouterService>();
  notifications::INotificationsModel& _notifications = Inject<notifications::INotificationsModel>();
  rewards::IRefreshUncollectedRewardsAndOrbBalanceCommand& _refreshRewards =
      Inject<rewards::IRefreshUncollectedRewardsAndOrbBalanceCommand>();
  slots::IUnifiedPlayer& _player = Inject<slots::IUnifiedPlayer>();
  ZarnelStrikesAnalyticsModel& _analytics = Inject<ZarnelStrikesAnalyticsModel>();

  std::shared_ptr<missions::Mission> _mission;
  std::shared_ptr<const zarnel::ZarnelStrikesData> _data;
  std::vector<std::int64_t> _unannouncedPeriods;  // earlier weeks whose final rewards are being paid
  int _lastObjectiveCount = 0;                    // the completed objectives when the last banner was queued
  bool _isNotificationPending = false;            // until the mission's next update
  bool _shouldTellAfterRound = false;
};

}  // namespace qs::zarnel
