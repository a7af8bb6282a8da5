/*
 * Sets the diamonds bar according to the rewards, then leaves the rest to the base view.
 */
#include "client/features/crm/payment_complete/ui/bundle_payment_complete_popup_view.h"

#include "client/features/charms/uncollected_rewards_view_model.h"
#include "client/features/rewards/reward_extensions.h"

namespace qs::crm {

void BundlePaymentCompletePopupView::ConfigureView(std::shared_ptr<charms::UncollectedRewardsViewModel> viewModel) {
  // Has to come before the next line, which moves the view model away.
  DiamondsTopbar->SetTopbarActive(rewards::RewardExtensions::HasDiamondRewards(viewModel->Rewards));
  UncollectedRewardsView::ConfigureView(std::move(viewModel));
}

}  // namespace qs::crm
