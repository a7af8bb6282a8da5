/*
 * Declares the presenter that starts collections and requests for free coins from events of the
 * view, the wallet and the rewards. Its strategy is chosen in Initialize and dropped in Dispose;
 * what differs between the two ways of offering the coins lives there, while the presenter keeps
 * the asynchronous work and its errors.
 */
#pragma once

#include <memory>

#include "base/task.h"
#include "client/features/offers/engagement/ui/claim_button_strategy.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
class IRestartManager;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::rewards {
class ICurrencyCollectionHelper;
class IUncollectedRewardsModel;
}  // namespace qs::rewards
namespace qs::wallet {
class ICoinWalletModel;
}

namespace qs::offers {

class BonusReadyAreaPresenter final : public views::BasePresenter<BonusReadyAreaView> {
 public:
  void Initialize() override;
  // The strategy holds a reference to the view, so it is let go here and not only with the
  // presenter.
  void Dispose() override { _strategy = nullptr; }

 private:
  std::shared_ptr<ClaimButtonStrategy> ChooseStrategy();

  // The event cannot wait for a task, so the collection is spawned and has to handle its own
  // failures.
  void OnFreeCoinsClaimed(Vector3 position) { Spawn(Collect(position)); }
  Task<> Collect(Vector3 position);
  void OnBalanceChanged(std::int64_t balance);
  Task<> RequestAgain();
  void OnRewardsUpdated();

  IOutOfCoinsModel& _outOfCoins = Inject<IOutOfCoinsModel>();
  IEngagementExtensionModel& _engagement = Inject<IEngagementExtensionModel>();
  bonuses::IBonusModel& _bonuses = Inject<bonuses::IBonusModel>();
  rewards::ICurrencyCollectionHelper& _collection = Inject<rewards::ICurrencyCollectionHelper>();
  rewards::IUncollectedRewardsModel& _rewards = Inject<rewards::IUncollectedRewardsModel>();
  wallet::ICoinWalletModel& _coins = Inject<wallet::ICoinWalletModel>();
  slots::IGamesStorage& _games = Inject<slots::IGamesStorage>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  app::IAlarmScheduler& _alarms = Inject<app::IAlarmScheduler>();
  std::shared_ptr<ClaimButtonStrategy> _strategy;  // null if the player cannot get free coins
};

}  // namespace qs::offers
