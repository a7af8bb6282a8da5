#pragma once

#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"

namespace qs::rewards {

// Asks the player to wait until the rewards of an ad arrive.
class WaitForAdsRewardsView final : public views::BaseClosableView {};

class WaitForAdsRewardsPresenter final : public views::BaseClosablePresenter<WaitForAdsRewardsView> {
 public:
  void Initialize() override { View().CloseClicked += {this, &WaitForAdsRewardsPresenter::CloseView}; }
};

}  // namespace qs::rewards
