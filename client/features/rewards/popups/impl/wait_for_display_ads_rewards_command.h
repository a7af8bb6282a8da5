/*
 * Declares the command that waits for rewards from ads, together with the state its two coroutines
 * share. Execute fills _settings and _polling; Poll and TimeOut then read their durations from the
 * one and are stopped through the other. Dispose ends a running wait in the same way as a timeout
 * or a find does, through EndWait.
 */
#pragma once

#include <memory>

#include "base/task.h"
#include "base/token_source_utils.h"
#include "client/core/app/disposable_command.h"
#include "client/core/app/feature_setting.h"
#include "client/features/rewards/popups/wait_for_display_ads_rewards_command.h"

namespace qs::app {
class IFeatureFlagsModel;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::rewards {

class IRefreshUncollectedRewardsAndOrbBalanceCommand;
class IUncollectedRewardsModel;

class WaitForDisplayAdsRewardsCommand final : public app::DisposableCommand, public IWaitForDisplayAdsRewardsCommand {
 public:
  void Execute() override;
  void Dispose() override;

 private:
  // Also false before the first Execute, while _settings is still null.
  bool IsWaitEnabled() const { return _settings && _settings->IsEnabled; }
  // False once the player has left the waiting popup.
  bool IsWaitingForRewards() const;
  Task<> TimeOut(CancellationToken token);
  Task<> Poll(Task<> waitingViewOpened, CancellationToken token);
  // Returns true once ad rewards were found, even if their popup was already open.
  bool TryOfferRewards();
  void CloseWaitingView();
  // Can run more than once for one wait, for example on a timeout and again in Dispose.
  void EndWait() { TokenSourceUtils::Destroy(_polling); }

  std::shared_ptr<const app::RewardedAdsWaitSettings> _settings;
  TokenSourceUtils::Source _polling;  // its token ends every step of the wait

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  IUncollectedRewardsModel& _rewards = Inject<IUncollectedRewardsModel>();
  IRefreshUncollectedRewardsAndOrbBalanceCommand& _refresh = Inject<IRefreshUncollectedRewardsAndOrbBalanceCommand>();
  app::IFeatureFlagsModel& _featureFlags = Inject<app::IFeatureFlagsModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
};

}  // namespace qs::rewards
