/*
 * Pairs the respin views with the presenters that drive them. The static composition step hands
 * the installer over, so nothing else has to name the class, which is local to this namespace.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/daily_spin/respin/daily_respin_coins_topbar_view.h"
#include "client/features/daily_spin/respin/ui/daily_respin_confirmation_presenter.h"
#include "client/features/daily_spin/respin/ui/daily_respin_presenter.h"
#include "client/features/daily_spin/respin/ui/daily_respin_topbar_presenters.h"
#include "client/features/topbar/single_currency_topbar_presenter.h"

namespace qs::daily_spin {
namespace {

class DailyRespinInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<DailyRespinSubview, DailyRespinPresenter>();
    binder.Bind<DailyRespinConfirmationSubview, DailyRespinConfirmationPresenter>();
    binder.Bind<DailyRespinTopbarSubview, DailyRespinTopbarPresenter>();
    // The coin counter has no presenter of its own here; the topbar's general one for coins drives
    // it.
    binder.Bind<DailyRespinCoinsTopbarView, topbar::CoinsTopbarPresenter>();
  }
};

const CompositionStep kStep("DailyRespinInstaller", Install<DailyRespinInstaller>);

}  // namespace
}  // namespace qs::daily_spin
