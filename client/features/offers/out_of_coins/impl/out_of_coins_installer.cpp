/*
 * Connects the out-of-coins screens with their presenters and lists the steps that set up the
 * feature. The steps bind the model and the availability helper, then install the screens.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/offers/out_of_coins/impl/out_of_coins_availability_helper.h"
#include "client/features/offers/out_of_coins/impl/out_of_coins_model.h"
#include "client/features/offers/out_of_coins/ui/free_spin_lobby_bottom_bar.h"
#include "client/features/offers/out_of_coins/ui/free_spin_top_bar.h"
#include "client/features/offers/out_of_coins/ui/out_of_coins_presenter.h"
#include "client/features/offers/out_of_coins/ui/out_of_coins_wheel_presenter.h"
#include "client/features/offers/out_of_coins/ui/out_of_coins_win_presenter.h"

namespace qs::offers {
namespace {

// The pairing goes by type, so a further screen needs its own Bind line here to get its presenter.
class OutOfCoinsScreensInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<OutOfCoinsView, OutOfCoinsPresenter>();
    binder.Bind<OutOfCoinsWheelView, OutOfCoinsWheelPresenter>();
    binder.Bind<OutOfCoinsWinView, OutOfCoinsWinPresenter>();
    binder.Bind<FreeSpinLobbyBottomBarView, FreeSpinLobbyBottomBarPresenter>();
    binder.Bind<FreeSpinTopBarView, FreeSpinTopBarPresenter>();
  }
};

// The helper is bound as transient, which suits it: it keeps no state of its own, so separate
// instances give the same answers. It injects the model from the first step.
const CompositionStep kOutOfCoinsSteps[] = {
    {"OutOfCoinsModel", BindModel<IOutOfCoinsModel, OutOfCoinsModel>},
    {"OutOfCoinsAvailabilityHelper", BindTransient<IOutOfCoinsAvailabilityHelper, OutOfCoinsAvailabilityHelper>},
    {"OutOfCoinsScreensInstaller", Install<OutOfCoinsScreensInstaller>},
};

}  // namespace
}  // namespace qs::offers
