/*
 * Declares the presenter that keeps the topbar in step with the respin model, which it reads
 * afresh on each update.
 */
#pragma once

#include "client/features/daily_spin/daily_respin_model.h"
#include "client/features/daily_spin/respin/daily_respin_topbar_subview.h"
#include "client/gui/views/base_presenter.h"

namespace qs::daily_spin {

class DailyRespinTopbarPresenter final : public views::BasePresenter<DailyRespinTopbarSubview> {
 public:
  void Initialize() override;

 private:
  void OnRespinUpdate(DailyRespinState);

  IDailyRespinModel& _respin = Inject<IDailyRespinModel>();
};

}  // namespace qs::daily_spin
