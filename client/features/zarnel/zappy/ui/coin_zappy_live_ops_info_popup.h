#pragma once

#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"

namespace qs::zarnel {

// Explains the event in which orbs can hold a coin zappy.
class CoinZappyLiveOpsInfoPopupView final : public views::BaseClosableView {};

class CoinZappyLiveOpsInfoPopupPresenter final : public views::BaseClosablePresenter<CoinZappyLiveOpsInfoPopupView> {
 public:
  void Initialize() override { View().CloseClicked += {this, &CoinZappyLiveOpsInfoPopupPresenter::CloseView}; }
};

}  // namespace qs::zarnel
