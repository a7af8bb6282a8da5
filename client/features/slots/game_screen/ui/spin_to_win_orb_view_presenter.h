#pragma once

#include <memory>

#include "api/shared/forward.h"
#include "client/features/slots/game_screen/ui/spin_to_win_orb_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::effects {
class CurrencyCollectionAnimationUtility;
}
namespace qs::network {
class IDataRouterService;
}
namespace qs::rewards {
class IUncollectedRewardsCollectionHelper;
class IRefreshUncollectedRewardsAndOrbBalanceCommand;
}  // namespace qs::rewards
namespace qs::wallet {
class IUncollectedOrbWalletModel;
}
namespace qs::zarnel {
class ISpinToWinNextGenModel;
}

namespace qs::slots {

// Flies each orb that spin-to-win announces to the top bar, and then counts it. Does nothing if next-gen spin-to-win,
// which shows its own rewards, is on.
class SpinToWinOrbViewPresenter final : public views::BasePresenter<SpinToWinOrbView> {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  void OnEventActionTriggered(const std::shared_ptr<api::shared::IEventActionTriggered>& action);
  void OnOrbLanded();

  network::IDataRouterService& _router = Inject<network::IDataRouterService>();
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();
  wallet::IUncollectedOrbWalletModel& _orbWallet = Inject<wallet::IUncollectedOrbWalletModel>();
  rewards::IRefreshUncollectedRewardsAndOrbBalanceCommand& _refreshOrbs =
      Inject<rewards::IRefreshUncollectedRewardsAndOrbBalanceCommand>();
  zarnel::ISpinToWinNextGenModel& _spinToWinNextGen = Inject<zarnel::ISpinToWinNextGenModel>();
  std::shared_ptr<effects::CurrencyCollectionAnimationUtility> _collectionAnimationUtility;  // of the latest orb
};

}  // namespace qs::slots
