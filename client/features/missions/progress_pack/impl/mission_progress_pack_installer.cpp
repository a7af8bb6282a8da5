/*
 * Wires the mission pack into the client. The installer binds its models, service, command and
 * widget presenter, and the constants below describe when to run the installer, the journey
 * model's startup and the reward update. Both of the latter resolve their model from the
 * container, so they depend on the bindings made here.
 */
#include "client/core/wiring/catch_up_step.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/missions/progress_pack/impl/mission_progress_pack_actions_service.h"
#include "client/features/missions/progress_pack/impl/mission_progress_pack_analytics_model.h"
#include "client/features/missions/progress_pack/impl/mission_progress_pack_journey_model.h"
#include "client/features/missions/progress_pack/impl/mission_progress_pack_model.h"
#include "client/features/missions/progress_pack/impl/mission_progress_pack_store_model.h"
#include "client/features/missions/progress_pack/impl/open_mission_progress_pack_main_view_command.h"
#include "client/features/missions/progress_pack/ui/mission_progress_pack_widget_presenter.h"

namespace qs::missions {
namespace {

class MissionProgressPackInstaller final : public Installer {
  void BindModels() override {
    Model<IMissionProgressPackAnalyticsModel, MissionProgressPackAnalyticsModel>();
    Model<IMissionProgressPackModel, MissionProgressPackModel>();
    Model<IMissionProgressPackStoreModel, MissionProgressPackStoreModel>();
    // Bound through its interfaces instead of a single named one; the loading step below asks for
    // it as IMissionProgressPackJourneyModel.
    AllInterfaces<MissionProgressPackJourneyModel>();
  }

  // Bound as the concrete class, so users have to ask for that type.
  void BindServices() override { GetContainer().Bind<MissionProgressPackActionsService>(); }

  void BindCommands() override {
    Transient<IOpenMissionProgressPackMainViewCommand, OpenMissionProgressPackMainViewCommand>();
  }

  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<MissionProgressPackWidgetView, MissionProgressPackWidgetPresenter>();
  }
};

const CompositionStep kSteps[] = {{"MissionProgressPackInstaller", Install<MissionProgressPackInstaller>}};

const preloader::LoadingStep kLoadingSteps[] = {
    {"MissionProgressPackJourneyModel",
     preloader::With<IMissionProgressPackJourneyModel>(&IMissionProgressPackJourneyModel::Startup)},
};

// Pairs the path with UpdateRewards and asks for the concrete MissionProgressPackModel, not its
// interface, so that type has to be resolvable as well.
const app::CatchUpStep kCatchUp{"/trade/actions",
                                preloader::With<MissionProgressPackModel>(&MissionProgressPackModel::UpdateRewards)};

}  // namespace
}  // namespace qs::missions
