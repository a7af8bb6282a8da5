/*
 * Runs the claim of a popup: a press of the collect button spawns Claim, which awaits Collect and
 * then restores the popup. SetRewards must come before ConfigureView, which builds the view model
 * from the stored rewards. A failure is kept until the popup has been restored and is then
 * rethrown, so the spawned task still ends with it.
 */
#include "client/features/rewards/popups/uncollected_rewards_presenter.h"

#include "client/features/charms/uncollected_rewards_view_model.h"
#include "client/features/rewards/popups/uncollected_rewards_view.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"

namespace qs::rewards {

ClaimingPresenter::ClaimingPresenter()
    : _popup(&dynamic_cast<IUncollectedRewardsView&>(views::detail::ViewUnderPresentation())) {}

void ClaimingPresenter::Initialize() { _popup->CollectButtonPressed += {this, &ClaimingPresenter::OnClaimed}; }

void ClaimingPresenter::SetRewards(RewardSeq rewards) {
  _rewards = std::move(rewards);
  _hasRewardPackReward = UncollectedRewardsUtilities::AnyWithType(_rewards, RewardType::RewardPack);
}

void ClaimingPresenter::ConfigureView() { _popup->ConfigureView(_viewModels.CreateViewModel(_rewards)); }

void ClaimingPresenter::OnClaimed(Vector3 claimButtonPosition) { Spawn(Claim(claimButtonPosition)); }

Task<> ClaimingPresenter::Claim(Vector3 claimButtonPosition) {
  _popup->SetProgressSpinnerStatus(_hasRewardPackReward);
  _withheld.clear();
  std::exception_ptr failure;
  try {
    co_await Collect(claimButtonPosition, Token());
  } catch (...) {
    failure = std::current_exception();
  }
  // The player can leave while Collect is awaited, so the popup is touched only if they are still
  // here.
  if (!HasPlayerLeft()) {
    _popup->SetProgressSpinnerStatus(false);
    if (failure) _popup->AllowAnotherClaim();
  }
  if (failure) std::rethrow_exception(failure);
}

}  // namespace qs::rewards
