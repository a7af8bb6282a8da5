/*
 * Registers the wheel's models, commands and presenters with the container, in two named
 * composition steps. The first binds the bonus model together with its interface, the second runs
 * the installer for the rest. ZarnelWheelModel injects the bonus and store models, so both have to
 * be bound before it can be built.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/zarnel/wheel/impl/open_zarnel_wheel_command.h"
#include "client/features/zarnel/wheel/impl/open_zarnel_wheel_retrigger_command.h"
#include "client/features/zarnel/wheel/impl/zarnel_wheel_bonus_model.h"
#include "client/features/zarnel/wheel/impl/zarnel_wheel_model.h"
#include "client/features/zarnel/wheel/impl/zarnel_wheel_store_model.h"
#include "client/features/zarnel/wheel/ui/zarnel_wheel_payment_resumption_popup.h"
#include "client/features/zarnel/wheel/ui/zarnel_wheel_shop_presenter.h"
#include "client/features/zarnel/wheel/ui/zarnel_wheel_spin_view_presenter.h"
#include "client/features/zarnel/zarnel_wheel_analytics_model.h"

namespace qs::zarnel {
namespace {

class ZarnelWheelInstaller final : public Installer {
  void BindModels() override {
    Model<IZarnelWheelModel, ZarnelWheelModel>();
    // Bound without an interface, because ZarnelWheelModel injects the concrete class.
    GetContainer().Bind<ZarnelWheelStoreModel>();
    GetContainer().Bind<ZarnelWheelAnalyticsModel>();
  }
  void BindCommands() override {
    Transient<IOpenZarnelWheelCommand, OpenZarnelWheelCommand>();
    // Transient, so each resolution builds a new command and no state carries over from one
    // opening to the next.
    GetContainer().Bind<OpenZarnelWheelRetriggerCommand>().Transient();
  }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<ZarnelWheelShopView, ZarnelWheelShopPresenter>();
    binder.Bind<ZarnelWheelSpinView, ZarnelWheelSpinViewPresenter>();
    binder.Bind<ZarnelWheelPaymentResumptionPopupView, ZarnelWheelPaymentResumptionPopupPresenter>();
  }
};

// The test fixture binds these steps by their names, so a renamed step must be renamed there too.
const CompositionStep kWheelSteps[] = {
    {"ZarnelWheelBonusModel", BindSingle<IZarnelWheelBonusModel, ZarnelWheelBonusModel>},
    {"ZarnelWheelInstaller", Install<ZarnelWheelInstaller>},
};

}  // namespace
}  // namespace qs::zarnel
