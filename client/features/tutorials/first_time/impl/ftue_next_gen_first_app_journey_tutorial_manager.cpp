#include "client/features/tutorials/first_time/impl/ftue_next_gen_first_app_journey_tutorial_manager.h"

#include <algorithm>
#include <array>
#include <utility>

#include "api/journeys/records.h"
#include "client/core/app/ui_state_model.h"
#include "client/features/lobby/bottom_bar/lobby_bottom_bar_model.h"
#include "client/features/lobby/data/lobby_tiles_provider.h"
#include "client/features/missions/mission.h"
#include "client/features/missions/missions_model.h"
#include "client/features/notifications/milestone_notification_model.h"
#include "client/features/notifications/notifications_model.h"
#include "client/features/slots/current_game_session.h"
#include "client/features/slots/games_storage.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/unified_player.h"
#include "client/features/tutorials/first_time/impl/great_to_start_group.h"
#include "client/features/wallet/wallets_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_layer_names.h"

namespace qs::tutorials {
namespace {

// The steps by which the client knows where it is. The backend decides their order.
constexpr const char* kSlotSelectStep = "bottom_bar_text";
constexpr const char* kFirstMissionStep = "mission_tooltip";
constexpr const char* kFirstMilestoneStep = "first_milestone_complete";
constexpr const char* kMissionCompleteStep = "mission_complete_tooltip";

}  // namespace

void FtueNextGenFirstAppJourneyTutorialManager::Initialize() {
  FtueNextGenBaseTutorialManager::Initialize();
  _uiState.StateChanged += {this, &FtueNextGenFirstAppJourneyTutorialManager::OnUiStateChanged};
  _uiState.State().OnChange += {this, [this](const auto&) {
                                  if (IsGameCovered()) CloseHintToSpin();
                                }};
  // The player has raised his bet above what he has.
  _player.BalanceInsufficient += {this, &FtueNextGenFirstAppJourneyTutorialManager::CloseHintToSpin};
  _milestones.NotificationPresented += {this, [this](const auto&) { OnMilestonePresented(); }};
  _missions.MissionsUpdatedPostprocess += {this, &FtueNextGenFirstAppJourneyTutorialManager::OnMissionsUpdated};
  _tiles.TilesCreated += {this, &FtueNextGenFirstAppJourneyTutorialManager::PromoteRedirectGame};
  _games.RedirectGameId().OnChange += {this, [this](int) { PromoteRedirectGame(); }};
}

// In the lobby, the bottom bar would distract the player from the games.
void FtueNextGenFirstAppJourneyTutorialManager::OpenExpectedTutorial() {
  ShowCurrentEvent();
  if (CurrentTutorialEvent().Value() != TutorialEvent::FirstSlotTutorial) _bottomBar.SetBottomBarDisplayStatus(false);
}

bool FtueNextGenFirstAppJourneyTutorialManager::TryShowHintToSpin() {
  const auto bets = _player.BetConfiguration();
  const bool canPay = !bets || bets->TotalBet() <= _wallets.DisplayBalance(wallet::CurrencyType::Coins);
  if (_game.GameProvider() == slots::ProviderEnum::CrashGame || !canPay) return false;
  return _isHintToSpinOpen = TryStartTutorial({TutorialEvent::FirstSlotTutorial});
}

bool FtueNextGenFirstAppJourneyTutorialManager::IsGameCovered() const {
  using enum app::UIState;
  return std::ranges::any_of(std::array{Popup, PopupLayer, ScreenLayer},
                             [this](app::UIState each) { return _uiState.GetActiveStatus(each); });
}

// It comes back as soon as the player can spin.
void FtueNextGenFirstAppJourneyTutorialManager::CloseHintToSpin() {
  const bool isDue = CurrentTutorialEvent().Value() == TutorialEvent::FirstSlotTutorial;
  if (std::exchange(_isHintToSpinOpen, false) && isDue) {
    ViewManager.CloseCurrentViewOnLayer(views::ViewLayerNames::Tutorial);
  }
}

// The player may have skipped the journey while the bar was hidden.
void FtueNextGenFirstAppJourneyTutorialManager::ExecuteAfterJourneyFinished() {
  _bottomBar.SetBottomBarDisplayStatus(true);
}

void FtueNextGenFirstAppJourneyTutorialManager::OnUiStateChanged(app::UIState from, app::UIState to) {
  if (from != app::UIState::Lobby || to != app::UIState::Preloader || !Ftue.IsFeatureEnabled()) return;
  _bottomBar.SetBottomBarDisplayStatus(true);
  _hasShownFirstMission = false;
  // Without the bundle, the player has not seen this step yet.
  if (IsDue() && IsBundleAvailable() && !Ftue.IsStepCompleted(Tutorial, kSlotSelectStep)) Ftue.AdvanceJourney(Tutorial);
}

// Usually the journey reaches this step in a game, and the banner follows at once. After a restart or a
// failed request, it can be there from the beginning.
void FtueNextGenFirstAppJourneyTutorialManager::TryShowFirstMission() {
  const auto journey = Ftue.GetJourney(Tutorial);
  if (!IsDue() || journey->CurrentStep != kFirstMissionStep || std::exchange(_hasShownFirstMission, true)) return;
  ShowBanner(FtueNextGenMissionNotificationType::FirstMission);
  Ftue.AdvanceJourney(Tutorial);
}

bool FtueNextGenFirstAppJourneyTutorialManager::CanShowMilestoneTutorialStep() const {
  return Ftue.IsFeatureEnabled() && !Ftue.IsStepCompleted(Tutorial, kFirstMilestoneStep) &&
         Ftue.IsStepCompleted(Tutorial, kFirstMissionStep);
}

// Usually this is the player's first milestone. If he reached that one before the journey came here, the next one
// counts: otherwise the journey would never end.
void FtueNextGenFirstAppJourneyTutorialManager::OnMilestonePresented() {
  if (CanShowMilestoneTutorialStep()) Ftue.AdvanceJourney(Tutorial);
}

void FtueNextGenFirstAppJourneyTutorialManager::OnMissionsUpdated() {
  if (!IsDue() || _uiState.GetLocationOfLayer(app::UILayer::Root) != app::UIState::Game) return;
  const bool hasCompletedMission = std::ranges::any_of(_missions.AllMissions(), [](const auto& each) {
    return each->ProgressStatus() == missions::MissionObjectiveStatusType::Completed;
  });
  if (!hasCompletedMission || !Ftue.IsStepCompleted(Tutorial, kFirstMilestoneStep) ||
      Ftue.IsStepCompleted(Tutorial, kMissionCompleteStep)) {
    return;
  }
  ShowBanner(FtueNextGenMissionNotificationType::MissionComplete);
  Ftue.AdvanceJourney(Tutorial);
  Ftue.SetCompleted(Tutorial);
}

void FtueNextGenFirstAppJourneyTutorialManager::ShowBanner(FtueNextGenMissionNotificationType type) {
  _notifications.Queue(Make<FtueNextGenMissionNotification>(type));
  _notifications.ProcessPending<FtueNextGenMissionNotification>();
}

// A player who followed a link to a game finds this game first in the lobby.
void FtueNextGenFirstAppJourneyTutorialManager::PromoteRedirectGame() {
  const auto game = IsDue() ? _tiles.GetGameTile(_games.RedirectGameId().Value()) : nullptr;
  if (!game) return;
  _tiles.UpdateGameTilesInSubCategory(kGreatToStartGroup,
                                      PromoteGame(_tiles.GetGameTilesInSubCategory(kGreatToStartGroup), game));
}

}  // namespace qs::tutorials
