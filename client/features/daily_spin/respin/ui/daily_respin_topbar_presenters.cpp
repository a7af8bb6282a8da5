/*
 * Fills the topbar's respin display once at the start and again on each RespinUpdate.
 */
#include "client/features/daily_spin/respin/ui/daily_respin_topbar_presenters.h"

namespace qs::daily_spin {

void DailyRespinTopbarPresenter::Initialize() {
  _respin.RespinUpdate += {this, &DailyRespinTopbarPresenter::OnRespinUpdate};
  // The handler ignores its argument, so an empty state will do.
  OnRespinUpdate({});
}

void DailyRespinTopbarPresenter::OnRespinUpdate(DailyRespinState) {
  View().Configure(_respin.RespinLeft(), _respin.IsRespinAvailable() || _respin.IsRespinReady());
}

}  // namespace qs::daily_spin
