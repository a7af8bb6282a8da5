/*
 * Binds the hub's models to their interfaces and its views to their presenters, so that other code
 * can ask for the interfaces alone.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/missions/hub/impl/missions_hub_analytics_model.h"
#include "client/features/missions/hub/impl/missions_hub_model.h"
#include "client/features/missions/hub/ui/mission_hub_season_header_presenter.h"
#include "client/features/missions/hub/ui/missions_hub_info_popup.h"

namespace qs::missions {
namespace {

class MissionsHubInstaller final : public Installer {
  void BindModels() override {
    Model<IMissionsHubModel, MissionsHubModel>();
    Model<IMissionsHubAnalyticsModel, MissionsHubAnalyticsModel>();
  }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<MissionsHubInfoPopupView, MissionsHubInfoPopupPresenter>();
    binder.Bind<MissionHubSeasonHeaderView, MissionHubSeasonHeaderPresenter>();
  }
};

// The constructor of this constant hands the installer over during static initialization, which is
// why nothing in this namespace calls it.
const CompositionStep kStep("MissionsHubInstaller", Install<MissionsHubInstaller>);

}  // namespace
}  // namespace qs::missions
