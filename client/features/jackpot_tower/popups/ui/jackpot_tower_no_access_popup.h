#pragma once

#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"

namespace qs::jackpot_tower {

// Tells the player that he has used up his runs.
class JackpotTowerNoAccessPopupView final : public views::BaseClosableView {};

class JackpotTowerNoAccessPopupPresenter final : public views::BaseClosablePresenter<JackpotTowerNoAccessPopupView> {
 public:
  void Initialize() override { View().CloseClicked += {this, &JackpotTowerNoAccessPopupPresenter::CloseView}; }
};

}  // namespace qs::jackpot_tower
