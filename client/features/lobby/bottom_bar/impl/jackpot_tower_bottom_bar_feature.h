/*
 * Keeps the jackpot tower's button in step with the tower's status and shows the remaining time on
 * it. The subscriptions belong to the view: SetupView makes them and ClearView removes them, so
 * Init has nothing to do. A status change, an expiry and a new view all lead to RefreshState,
 * which sets the active state and the badge and decides whether the clock is followed.
 */
#pragma once

#include "client/core/app/time_manager.h"
#include "client/features/jackpot_tower/jackpot_tower_analytics_model.h"
#include "client/features/jackpot_tower/jackpot_tower_extensions.h"
#include "client/features/jackpot_tower/jackpot_tower_model.h"
#include "client/features/jackpot_tower/open_jackpot_tower_command.h"
#include "client/features/lobby/bottom_bar/impl/bottom_bar_feature.h"
#include "client/features/lobby/bottom_bar/ui/bottom_bar_feature_buttons.h"

namespace qs::lobby {

class JackpotTowerBottomBarFeature final
    : public BottomBarFeature<BottomBarFeatureType::JackpotTower, BottomBarFeatureButtonWithTimer> {
 public:
  void SetupView() override {
    BottomBarFeature::SetupView();
    // Without a button nothing is subscribed. ClearView still runs its removals, which then find
    // nothing to remove.
    if (!CurrentButton()) return;
    // No immediate call is needed, since RefreshState runs below once both subscriptions are in
    // place.
    _tower.Status().Bind(Action(this, &JackpotTowerBottomBarFeature::RefreshState), /*callImmediately=*/false);
    _tower.JackpotTowerExpired += {this, &JackpotTowerBottomBarFeature::RefreshState};
    RefreshState();
  }
  void ClearView() override {
    // The handlers go before the base class clears the view. TimeChanged is among them because
    // RefreshState may have added it.
    _tower.Status().UnBind(Action(this, &JackpotTowerBottomBarFeature::RefreshState));
    _tower.JackpotTowerExpired -= {this, &JackpotTowerBottomBarFeature::RefreshState};
    _time.TimeChanged -= {this, &JackpotTowerBottomBarFeature::OnTimeChanged};
    BottomBarFeature::ClearView();
  }

 private:
  void Init() override {}
  bool GetButtonActiveState() const override {
    return jackpot_tower::JackpotTowerExtensions::ShouldShowJackpotTowerFeature(_tower.Status().Value());
  }
  void Click(const std::string&) override {
    _analytics.LogLobbyIconClicked();
    _openTower.Execute();
  }

  void RefreshState() {
    const bool isShown = GetButtonActiveState();
    // Removing first keeps the handler subscribed at most once: two refreshes of a shown button
    // leave one handler, not two. A hidden button gets no ticks.
    _time.TimeChanged -= {this, &JackpotTowerBottomBarFeature::OnTimeChanged};
    if (isShown) _time.TimeChanged += {this, &JackpotTowerBottomBarFeature::OnTimeChanged};
    UpdateActiveState(isShown);
    SetBadgeActive(_tower.ShouldDisplayIndicator());
  }
  void OnTimeChanged(float) {
    if (auto* button = CurrentButton()) button->SetTimer(_tower.TimeRemaining());
  }

  jackpot_tower::IJackpotTowerModel& _tower = Inject<jackpot_tower::IJackpotTowerModel>();
  jackpot_tower::IOpenJackpotTowerCommand& _openTower = Inject<jackpot_tower::IOpenJackpotTowerCommand>();
  app::ITimeManager& _time = Inject<app::ITimeManager>();
  jackpot_tower::IJackpotTowerAnalyticsModel& _analytics = Inject<jackpot_tower::IJackpotTowerAnalyticsModel>();
};

}  // namespace qs::lobby
