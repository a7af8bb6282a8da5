/*
 * Wires the frenzy feature into the container: tutorials, models, the collect command and the
 * presenters of its views. The installer is offered as a named composition step and the popup
 * handlers as named slots. Both are given as functions to call later, so nothing of the feature is
 * built when these constants are initialised.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/zarnel/frenzy/impl/collect_frenzy_ticket_command.h"
#include "client/features/zarnel/frenzy/impl/extra_tiers_frenzy_analytics_model.h"
#include "client/features/zarnel/frenzy/impl/extra_tiers_frenzy_model.h"
#include "client/features/zarnel/frenzy/impl/extra_tiers_frenzy_tutorial_manager.h"
#include "client/features/zarnel/frenzy/impl/frenzy_handlers.h"
#include "client/features/zarnel/frenzy/impl/frenzy_mission_tutorial_manager.h"
#include "client/features/zarnel/frenzy/impl/frenzy_spark_tutorial_manager.h"
#include "client/features/zarnel/frenzy/ui/extra_tiers_frenzy_intro_presenter.h"
#include "client/features/zarnel/frenzy/ui/frenzy_slot_button_widget_presenter.h"
#include "client/features/zarnel/frenzy/ui/frenzy_spark_ftue_view.h"
#include "client/features/zarnel/frenzy/ui/frenzy_topbar_widget_presenter.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::zarnel {
namespace {

class ExtraTiersFrenzyInstaller final : public Installer {
  void BindCommon() override {
    // These two managers are bound by the interfaces they list. They share the base and startup
    // interfaces, so those have more than one implementation.
    AllInterfaces<ExtraTiersFrenzyTutorialManager>();
    AllInterfaces<FrenzyMissionTutorialManager>();
    // Bound as the class itself, because it has no interface and the two managers above inject it
    // by its concrete type.
    GetContainer().Bind<FrenzySparkTutorialManager>();
  }
  void BindModels() override {
    Model<IExtraTiersFrenzyModel, ExtraTiersFrenzyModel>();
    GetContainer().Bind<ExtraTiersFrenzyAnalyticsModel>();
  }
  void BindCommands() override { Single<ICollectFrenzyTicketCommand, CollectFrenzyTicketCommand>(); }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<ExtraTiersFrenzyIntroView, ExtraTiersFrenzyIntroPresenter>();
    binder.Bind<FrenzySparkFTUEView, FrenzySparkFTUEPresenter>();
    binder.Bind<FrenzySlotButtonWidget, FrenzySlotButtonWidgetPresenter>();
    binder.Bind<FrenzyTopbarWidget, FrenzyTopbarWidgetPresenter>();
  }
};

// The test fixture passes this name to app::BindSlot, so the two strings must change together.
const CompositionStep kFrenzyStep("ExtraTiersFrenzyInstaller", Install<ExtraTiersFrenzyInstaller>);

// The functions are named but not called. The handlers inject their dependencies in their member
// initialisers, so building one needs a container that is ready.
const popups::HandlerSlot kFrenzyHandlers[] = {
    {"ExtraTiersFrenzyIntroPopupHandler", popups::MakeHandler<ExtraTiersFrenzyIntroPopupHandler>},
    {"ExtraTiersTutorialStartHandler", popups::MakeHandler<ExtraTiersTutorialStartHandler>},
    {"FrenzyMissionTutorialStartHandler", popups::MakeHandler<FrenzyMissionTutorialStartHandler>},
};

}  // namespace
}  // namespace qs::zarnel
