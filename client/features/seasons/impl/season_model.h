#pragma once

#include <memory>

#include "api/init/forward.h"
#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/seasons/season_model.h"

namespace qs::account {
class IUserService;
}
namespace qs::api::seasons {
class ISeasonsApi;
}
namespace qs::app {
class IRestartManager;
class IServerTimeProvider;
class ITimeManager;
}  // namespace qs::app
namespace qs::bonuses {
class IBonusService;
}
namespace qs::network {
class IDataRouterService;
}

namespace qs::seasons {

// Follows the season in the init data and in the responses to spins. A soft restart keeps the season until the next
// init data, unless they are for another game account.
class SeasonModel final : public Model, public ISeasonModel {
 public:
  void Initialize() override;
  void Reset() override;

  collections::IBindableProperty<SeasonsViewState>& CurrentStateActive() override { return _currentStateActive; }
  void SetCurrentState(SeasonsViewState state) override { _currentStateActive.Set(state); }
  collections::IBindableProperty<std::shared_ptr<SeasonInfo>>& CurrentSeason() override { return _currentSeason; }
  collections::IBindableProperty<DateTime>& EndOfSeasonTime() override { return _endOfSeasonTime; }
  collections::IMutableBindableProperty<bool>& SeasonAlreadyEnded() override { return _seasonAlreadyEnded; }
  collections::IMutableBindableProperty<bool>& ShouldOverrideBalance() override { return _shouldOverrideBalance; }
  bool HasUncollectedRewards() const override;
  Task<> UpdateSeason() override;
  Task<> SendSetSeasonPopUpSeen() override;

  // Takes the season as the current one, and sets its alarms. A debug command changes the season this way.
  void Apply(const std::shared_ptr<SeasonInfo>& season);

 private:
  void OnUserChanged();
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);
  void OnSpin(const std::shared_ptr<api::shared::ISeason>& season);
  void Enter(const std::shared_ptr<api::shared::ISeason>& season);
  void RemoveAlarms();
  void OnLockEnded();
  void OnSeasonEnded() { SeasonUpdated(); }

  account::IUserService& _user = Inject<account::IUserService>();
  api::seasons::ISeasonsApi& _api = Inject<api::seasons::ISeasonsApi>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  app::ITimeManager& _alarms = Inject<app::ITimeManager>();
  bonuses::IBonusService& _bonuses = Inject<bonuses::IBonusService>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();

  collections::ResettableMutableBindableProperty<SeasonsViewState> _currentStateActive;
  collections::MutableBindableProperty<std::shared_ptr<SeasonInfo>> _currentSeason;
  collections::MutableBindableProperty<DateTime> _endOfSeasonTime;
  collections::MutableBindableProperty<bool> _seasonAlreadyEnded;
  collections::MutableBindableProperty<bool> _shouldOverrideBalance;
  // The request for the next season has failed, so offer it again after the restart. But only once: if that fails too,
  // the player can at least go on with the old season.
  bool _isOfferedAgain = false;
};

}  // namespace qs::seasons
