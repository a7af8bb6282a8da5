/*
 * Extends the view of uncollected rewards with a diamonds bar, whose visibility is decided anew
 * each time the view is configured.
 */
#pragma once

#include "client/features/rewards/popups/uncollected_rewards_view.h"
#include "client/features/topbar/single_currency_topbar_view.h"

namespace qs::crm {

class BundlePaymentCompletePopupView final : public rewards::UncollectedRewardsView {
 public:
  Ref<topbar::DiamondsTopbarView> DiamondsTopbar{"_diamondsTopbar"};  // shown only for diamonds

  void ConfigureView(std::shared_ptr<charms::UncollectedRewardsViewModel> viewModel) override;
};

}  // namespace qs::crm
