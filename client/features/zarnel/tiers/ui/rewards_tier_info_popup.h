/*
 * Lets the player close an informational popup: the view's close event leads straight to the
 * presenter's CloseView, and no other input is handled.
 */
#pragma once

#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"

namespace qs::zarnel {

// Explains the tiers.
class RewardsTierInfoView final : public views::BaseClosableView {};

class RewardsTierInfoPresenter final : public views::BaseClosablePresenter<RewardsTierInfoView> {
 public:
  void Initialize() override { View().CloseClicked += {this, &RewardsTierInfoPresenter::CloseView}; }
};

}  // namespace qs::zarnel
