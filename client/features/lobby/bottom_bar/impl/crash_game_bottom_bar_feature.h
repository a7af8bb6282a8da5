/*
 * Connects the crash game's button in the bottom bar to the models behind it. Availability decides
 * whether the button is active, a free game decides its badge, and a click leads to the command
 * that opens the game. Init subscribes to both models, so later changes reach the button through
 * the two handlers.
 */
#pragma once

#include "client/features/crash/crash_game_analytics_model.h"
#include "client/features/crash/crash_game_free_game_model.h"
#include "client/features/crash/crash_game_model.h"
#include "client/features/crash/open_crash_game_command.h"
#include "client/features/lobby/bottom_bar/impl/bottom_bar_feature.h"
#include "client/features/lobby/bottom_bar/ui/bottom_bar_feature_buttons.h"

namespace qs::lobby {

class CrashGameBottomBarFeature final
    : public BottomBarFeature<BottomBarFeatureType::CrashGame, GeneralBottomBarFeatureButton> {
  void Init() override {
    _game.CrashGameAvailabilityInGameSetChanged += {this, &CrashGameBottomBarFeature::OnAvailabilityChanged};
    _freeGame.FreeGameAvailabilityChanged += {this, &CrashGameBottomBarFeature::OnFreeGameChanged};
  }
  bool GetButtonActiveState() const override {
    // Both must hold: an enabled feature still gives no active button while the game set lacks the
    // crash game.
    return _game.IsFeatureEnabled() && _game.IsCrashGameAvailableInGameSet();
  }
  void CheckFeatureAvailability() override { UpdateActiveState(GetButtonActiveState()); }
  void UpdateBadgeVisibility() override { SetBadgeActive(_freeGame.HasFreeGame()); }
  void Click(const std::string&) override {
    // Logged first, so the click is recorded even if opening the game fails.
    _analytics.LogCrashGameLobbyIconClicked();
    _openGame.Execute();
  }

  void OnAvailabilityChanged(bool isAvailable) { UpdateActiveState(isAvailable); }
  void OnFreeGameChanged(bool hasFreeGame) {
    // Nothing has to be remembered for an inactive button, because UpdateBadgeVisibility reads the
    // current value from the model.
    if (IsActive()) SetBadgeActive(hasFreeGame);
  }

  crash::ICrashGameModel& _game = Inject<crash::ICrashGameModel>();
  crash::ICrashGameFreeGameModel& _freeGame = Inject<crash::ICrashGameFreeGameModel>();
  crash::IOpenCrashGameCommand& _openGame = Inject<crash::IOpenCrashGameCommand>();
  crash::ICrashGameAnalyticsModel& _analytics = Inject<crash::ICrashGameAnalyticsModel>();
};

}  // namespace qs::lobby
