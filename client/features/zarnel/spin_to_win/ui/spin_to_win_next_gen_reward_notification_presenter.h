/*
 * Declares the link between triggered event actions, the banner widget and the wallets. Initialize
 * subscribes to the router and to the widget, and from then on the private methods react in turn:
 * to the action first, then to a banner on display, then to the landing of an orb.
 */
#pragma once

#include "api/shared/forward.h"
#include "client/features/zarnel/spin_to_win/ui/spin_to_win_next_gen_reward_notification_widget.h"
#include "client/gui/views/base_presenter.h"

namespace qs::effects {
// Forward declarations are enough here, as the services are held by reference; the source that
// calls them includes their headers.
class ICollectionAnimationModel;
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
class IWalletsModel;
}  // namespace qs::wallet

namespace qs::zarnel {

class ISpinToWinNextGenModel;

// Announces what a spin has won, and flies it to its counter.
class SpinToWinNextGenRewardNotificationPresenter final
    : public views::BasePresenter<SpinToWinNextGenRewardNotificationWidget> {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  void OnEventActionTriggered(const std::shared_ptr<api::shared::IEventActionTriggered>& action);
  void Fly(const SpinToWinRewardNotificationData& notification);
  void FlyZarnel(const SpinToWinRewardNotificationData& notification);
  void FlyOrb(const std::shared_ptr<rewards::IReward>& orb);
  void OnOrbLanded();

  // These are resolved while the presenter is constructed, so each service must be available
  // before Initialize runs.
  network::IDataRouterService& _router = Inject<network::IDataRouterService>();
  ISpinToWinNextGenModel& _spinToWin = Inject<ISpinToWinNextGenModel>();
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();
  wallet::IUncollectedOrbWalletModel& _orbWallet = Inject<wallet::IUncollectedOrbWalletModel>();
  rewards::IRefreshUncollectedRewardsAndOrbBalanceCommand& _refreshOrbs =
      Inject<rewards::IRefreshUncollectedRewardsAndOrbBalanceCommand>();
  effects::ICollectionAnimationModel& _animations = Inject<effects::ICollectionAnimationModel>();
  wallet::IWalletsModel& _wallets = Inject<wallet::IWalletsModel>();
};

}  // namespace qs::zarnel
