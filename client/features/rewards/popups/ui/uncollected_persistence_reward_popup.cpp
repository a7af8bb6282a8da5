/*
 * Keeps the given rewards for the collect command and passes their non-null items on for display.
 * The back button is ignored from Initialize until that command has finished.
 */
#include "client/features/rewards/popups/ui/uncollected_persistence_reward_popup.h"

#include "api/shared/records.h"
#include "client/features/rewards/uncollected/collect_uncollected_rewards_command.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::rewards {

void UncollectedPersistenceRewardPopupPresenter::SetPayload(UncollectedRewardList rewards) {
  _rewardsToShow = std::move(rewards);
  SetRewards(Seq(_rewardsToShow).Select([](const auto& each) { return each->Item; }).WhereNotNull());
}

void UncollectedPersistenceRewardPopupPresenter::Initialize() {
  UncollectedRewardsPresenter::Initialize();
  ConfigureView();
  IgnoreBackButton = true;
}

Task<> UncollectedPersistenceRewardPopupPresenter::Collect(Vector3 claimButtonPosition, CancellationToken token) {
  const bool isRevealing = co_await _collect.Execute(_rewardsToShow, claimButtonPosition, std::move(token));
  _orbs.ForceSynchroniseDisplayBalance();  // a mission adds its orb there, and it is opened here
  IgnoreBackButton = false;
  // When the command reports that a reveal is under way, this method leaves the view open.
  if (!isRevealing) CloseView();
}

}  // namespace qs::rewards
