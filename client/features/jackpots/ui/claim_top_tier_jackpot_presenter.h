#pragma once

#include <memory>

#include "base/task.h"
#include "client/features/jackpots/jackpot_win.h"
#include "client/features/jackpots/ui/claim_top_tier_jackpot_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
class IRestartManager;
}
namespace qs::wallet {
class ICoinWalletModel;
}

namespace qs::jackpots {

class ITopTierJackpotModel;

// Pays out the top-tier jackpot that the player has won.
class ClaimTopTierJackpotPresenter final : public views::BasePresenter<ClaimTopTierJackpotView> {
 public:
  void Initialize() override;

 private:
  Task<> Collect();

  app::IRestartManager& _restartManager = Inject<app::IRestartManager>();
  ITopTierJackpotModel& _jackpot = Inject<ITopTierJackpotModel>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  wallet::ICoinWalletModel& _coins = Inject<wallet::ICoinWalletModel>();
  std::shared_ptr<const JackpotWin> _win;  // null if it was collected before the popup opened
};

}  // namespace qs::jackpots
