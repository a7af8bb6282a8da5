/*
 * Registers the feature with the client: tutorials, models and the command go into the container,
 * and two tables describe a loading step and a popup handler. The models are bound to their
 * interfaces, so they can use one another without knowing the classes behind them. The loading
 * step starts the fetch of the multipliers if the daily wheel is available.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/daily_spin/impl/daily_respin_model.h"
#include "client/features/daily_spin/impl/daily_respin_tutorial.h"
#include "client/features/daily_spin/impl/daily_supreme_spin_analytics_model.h"
#include "client/features/daily_spin/impl/daily_supreme_spin_model.h"
#include "client/features/daily_spin/impl/daily_supreme_spin_ready_handler.h"
#include "client/features/daily_spin/impl/daily_supreme_spin_return_bonus_model.h"
#include "client/features/daily_spin/impl/daily_supreme_spin_store_model.h"
#include "client/features/daily_spin/impl/daily_supreme_spin_tutorial.h"
#include "client/features/daily_spin/impl/daily_supreme_spin_wheel_rewards_model.h"
#include "client/features/daily_spin/impl/open_daily_supreme_spin_command.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::daily_spin {
namespace {

class DailySupremeSpinInstaller final : public Installer {
  void BindCommon() override {
    AllInterfaces<DailySupremeSpinTutorial>();
    AllInterfaces<DailyRespinTutorial>();
  }

  // The bindings depend on one another: DailyRespinModel, for instance, injects
  // IDailySupremeSpinModel and can't be created without it.
  void BindModels() override {
    Model<IDailySupremeSpinModel, DailySupremeSpinModel>();
    Model<IDailySupremeSpinReturnBonusModel, DailySupremeSpinReturnBonusModel>();
    Model<IDailySupremeSpinWheelRewardsModel, DailySupremeSpinWheelRewardsModel>();
    Model<IDailySupremeSpinAnalyticsModel, DailySupremeSpinAnalyticsModel>();
    Model<IDailySupremeSpinStoreModel, DailySupremeSpinStoreModel>();
    Model<IDailyRespinModel, DailyRespinModel>();
  }

  void BindCommands() override { Transient<IOpenDailySupremeSpinCommand, OpenDailySupremeSpinCommand>(); }
};

const CompositionStep kSteps[] = {{"DailySupremeSpinInstaller", Install<DailySupremeSpinInstaller>}};

const preloader::LoadingStep kLoadingSteps[] = {
    {"DailySupremeSpinModel", preloader::With<IDailySupremeSpinModel>([](IDailySupremeSpinModel& model) {
       // The answer is false until flags, experiment and both bonuses have been evaluated, so they
       // have to be there before this step. Startup merely spawns the fetch, and the purchase of a
       // multiplier stays unavailable until the multipliers have arrived.
       if (model.IsDailySpinAvailable()) model.Startup();
     })},
};

const popups::HandlerSlot kHandlers[] = {
    {"DailySupremeSpinReadyHandler", popups::MakeHandler<DailySupremeSpinReadyHandler>},
};

}  // namespace
}  // namespace qs::daily_spin
