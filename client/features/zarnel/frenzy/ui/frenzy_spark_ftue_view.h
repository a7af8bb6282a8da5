#pragma once

#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"

namespace qs::zarnel {

// Tells a new player that sparks prolong the frenzy.
class FrenzySparkFTUEView final : public views::BaseClosableView {};

class FrenzySparkFTUEPresenter final : public views::BaseClosablePresenter<FrenzySparkFTUEView> {
 public:
  void Initialize() override { View().CloseClicked += {this, &FrenzySparkFTUEPresenter::CloseView}; }
};

}  // namespace qs::zarnel
