/*
 * Declares the component that leads the crash game through its round states and leaves the drawing
 * to the child views it refers to. Outcomes of requests come in through the overrides of
 * ICrashGameView, and several of them share one handler, so bets for the next round and failed
 * crash reports need no path of their own. The private functions move between states and run the
 * steps, with one handle for the step in progress. The bet fields at the end carry what was
 * accepted, cashed out and won from one step to the next.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <optional>

#include "client/core/audio/audio_config.h"
#include "client/features/crash/game/crash_game_view.h"
#include "client/features/crash/players/crash_game_players_views.h"
#include "client/features/crash/ui/crash_game_animation_manager.h"
#include "client/features/crash/ui/crash_game_bet_panel.h"
#include "client/features/crash/ui/crash_game_countdown_view.h"
#include "client/features/crash/ui/crash_game_ended_view.h"
#include "client/features/crash/ui/crash_game_previous_result_list_view.h"
#include "client/features/crash/ui/crash_game_running_view.h"
#include "engine/ui/canvas_group.h"

namespace qs::crash {

// Leads from round to round: countdown, start, run, end. Between two rounds it can wait for the network, or until the
// other players of the next round are known.
class CrashGameView final : public Component, public ICrashGameView {
 public:
  // The text in braces, not the member's name, identifies a reference: Character goes by
  // "_animationView". Renaming a member therefore leaves its key as it is.
  Ref<CrashGamePreviousResultListView> PreviousResults{"_previousResultList"};
  Ref<CrashGameCountdownView> CountdownView{"_countdownView"};
  Ref<CrashGameRunningView> RunningView{"_runningView"};
  Ref<CrashGameEndedView> EndedView{"_endedView"};
  Ref<CrashGameBetPanel> BetPanel{"_betPanel"};
  Ref<CrashGameAnimationManager> Character{"_animationView"};
  Ref<ICrashGamePlayersPanel> PlayersPanel{"_playersPanel"};
  Ref<ICrashGameCashedOutPlayersView> CashedOutPlayers{"_cashedOutPlayersView"};
  Ref<GameObject> GrandMultiplier{"_grandMultiplier"};
  Ref<Text> GrandMultiplierText{"_grandMultiplierText"};
  Ref<CanvasGroup> GameArea{"_gameArea"};
  Ref<CanvasGroup> Footer{"_footer"};
  Ref<RectTransform> Canvas{"_canvas"};  // filled by what the game may draw on
  // Both sounds are marked optional, unlike the references above, so code that plays them has to
  // allow for either being absent.
  Asset<audio::AudioConfig> BackgroundMusic{"_backgroundMusic", Presence::Optional};
  Asset<audio::AudioConfig> CrashSound{"_crashSound", Presence::Optional};

  void Initialize(std::shared_ptr<CrashGameViewModel> viewModel) override;
  void Dispose() override;

  void SetBet(std::int64_t bet) override;
  void SetMinMaxBets(std::int64_t minBet, std::int64_t maxBet) override;
  // Goes straight to the panel; this class has no balance field of its own that could get out of
  // step.
  void ReportBalanceStatus(std::int64_t balance) override { BetPanel->SetBalance(balance); }
  void SetFreeGameAvailability(bool hasFreeGame) override;
  void RoundsDataFetchSuccessful() override;
  void NetworkAvailabilityChanged(bool isAvailable) override;
  void Pause() override;
  void UnPause() override;
  void PlayBackgroundMusic() override;
  void StopBackgroundMusic() override;

  void PlaceBetSuccessful(bool isFreeGame) override;
  void PlaceBetFailure(bool isFreeGame) override;
  // Bets for the next round end in the same handlers as bets for the current one. The argument
  // only tells a free game from a paid one, so the handler can't learn from it which round was
  // meant.
  void PlaceBetForNextRoundSuccessful(bool isFreeGame) override { PlaceBetSuccessful(isFreeGame); }
  void PlaceBetForNextRoundFailure(bool isFreeGame) override { PlaceBetFailure(isFreeGame); }
  void CashOutSuccessful() override;
  void CashOutFailure() override;
  void CrashReportSuccessful() override;
  void CrashReportFailure() override { CrashReportSuccessful(); }  // the next round starts all the same

 private:
  void ListenToButtons();
  void ListenToRound();
  void FillRenderRect();
  void SettleOpenBet();

  void Enter(CrashGameState state);
  void ShowState();
  // Ends the step that runs.
  void StartStep(Routine step);

  void CountdownForGameStart();
  Routine WaitForGameStart();
  void RunGame();
  void OnGameCrashed(float multiplier, float target);
  void SendRoundEnded();
  void StartNewRound();
  Routine RestartGame();
  void WaitForNetwork();
  void WaitForRounds(CrashGameState state);
  Routine ReportMissingRounds();

  void PlaceBet(bool isFreeGame);
  void PlaceNextBet(bool isFreeGame);
  void PlaceWaitingBet();
  void OfferBet();
  void ActivateFreeGame();
  // Returns a reference, so the payload must live in storage that outlasts the call, such as a
  // member, and not on the stack.
  const BetPlacedPayload& NewBet();

  void PressCashOut();
  void OnCashOutPressed(CashOutPayload cashOut);
  void OnGrandMultiplierReached(GrandMultiplierReachedPayload reached);
  void OnPlayersCashedOut(float multiplier);
  void LeaveGame();

  std::shared_ptr<CrashGameViewModel> _viewModel;
  CrashGameState _state = CrashGameState::CountdownForRestart;
  // There is one slot, so one step is tracked at a time. This is what lets StartStep end the
  // previous step before the next one takes over.
  RoutineHandle _step;

  CrashGameBet _bet;
  BetPlacedPayload _latestBet;        // as the backend got it
  std::int64_t _acceptedWager = 0;    // of the running round; 0 without a bet
  bool _isBetForComingRound = false;  // accepted, and not yet played
  // The multiplier's curve starts at 1, so 0 can't be mistaken for a real cash-out.
  float _cashOutMultiplier = 0;       // 0 unless the player has cashed out
  std::int64_t _winAmount = 0;
  // Empty means that nothing waits to be sent. The payload is held by value, so it outlives the
  // step that filled it.
  std::optional<RoundEndedPayload> _roundEnded;  // still to be sent
};

}  // namespace qs::crash
