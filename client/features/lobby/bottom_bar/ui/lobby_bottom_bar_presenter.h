/*
 * Sits between the bar view, the lobby's models and the features. The models, the feature list and
 * the view's button provider are fetched once, at construction. Short handlers forward model
 * values straight to the view, while all reload requests meet in ReloadFeatureButtons, which uses
 * two flags to keep builds from overlapping.
 */
#pragma once

#include <memory>
#include <vector>

#include "client/features/lobby/bottom_bar/ui/lobby_bottom_bar_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
class IUIStateModel;
}
namespace qs::bonuses {
class IZarnelBonusModel;
}
namespace qs::daily_spin {
class IDailySupremeSpinModel;
}
namespace qs::views {
class IQuellstarViewManager;
}
namespace qs::zarnel {
class IExtraTiersV2Model;
}

namespace qs::lobby {

class IBottomBarFeature;
class ILobbyBottomBarModel;
class ILobbyModel;
class LobbyBottomBarAnalyticsModel;

class LobbyBottomBarPresenter final : public views::BasePresenter<LobbyBottomBarView> {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  // Start a build through this method, because calling BuildFeatureButtons directly would bypass
  // the guard against nested builds.
  void ReloadFeatureButtons();
  void BuildFeatureButtons();
  void OnButtonCreated(BottomBarFeatureType type);

  void OnDisplayChanged(bool isShown) { View().ToggleBottomBar(isShown); }
  void OnMaximisedChanged(bool isMaximised) { View().SetIsLobbyMaximised(isMaximised); }
  void OnStackCountChanged(std::int64_t count) { View().IsAttentionNeededChanged(count); }
  void OnDailySpinAvailableUpdated(bool isAvailable) { View().ShowBonusReadyAndDailyWheel(isAvailable); }
  void OnBonusReadyClicked();
  void OnExpanded();
  void OnCollapsed();

  ILobbyBottomBarModel& _bottomBarModel = Inject<ILobbyBottomBarModel>();
  ILobbyModel& _lobbyModel = Inject<ILobbyModel>();
  bonuses::IZarnelBonusModel& _zarnelBonusModel = Inject<bonuses::IZarnelBonusModel>();
  daily_spin::IDailySupremeSpinModel& _dailySupremeSpinModel = Inject<daily_spin::IDailySupremeSpinModel>();
  app::IUIStateModel& _uiStateModel = Inject<app::IUIStateModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  LobbyBottomBarAnalyticsModel& _analytics = Inject<LobbyBottomBarAnalyticsModel>();
  const std::vector<std::shared_ptr<IBottomBarFeature>> _features = Inject<Container>().All<IBottomBarFeature>();
  zarnel::IExtraTiersV2Model& _extraTiersV2Model = Inject<zarnel::IExtraTiersV2Model>();
  // The same instance that the view fills, so a feature that was given it sees the view's buttons.
  // Dispose compares it with a feature's provider to tell whether the feature still belongs to
  // this bar.
  const std::shared_ptr<BottomBarButtonViewProvider> _provider = View().ButtonViewProvider();
  // True while the loop in ReloadFeatureButtons runs.
  bool _isBuilding = false;
  // Set by each request and cleared just before the build that serves it.
  bool _isRebuildDue = false;
};

}  // namespace qs::lobby
