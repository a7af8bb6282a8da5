#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "base/event.h"
#include "client/features/crash/game/crash_game_payloads.h"
#include "client/features/crash/ui/crash_game_multiplier_view.h"
#include "client/features/crash/ui/crash_game_states.h"

namespace qs::crash {

class CrashGameViewModel;
struct CrashGameMultiplierSpeedConfiguration;

// Runs a round: the multiplier grows until the round crashes, or until it has reached the game's highest one.
class CrashGameRunningView final : public Component {
 public:
  Event<CashOutPayload> CashOutPressed;
  Event<GrandMultiplierReachedPayload> GrandMultiplierReached;
  Event<float, float> GameCrashed;  // the shown multiplier, and where the round was to crash
  Event<float> MultiplierReached;   // where another player cashes out

  Ref<GameObject> Multiplier{"_multiplier"};
  Ref<CrashGameMultiplierView> MultiplierView{"_multiplierView"};
  Ref<Text> WinAmountText{"_winAmountText"};

  void Initialize(std::shared_ptr<CrashGameViewModel> viewModel) { _viewModel = std::move(viewModel); }
  void ShowState(CrashGameState state) { Multiplier->SetActive(state == CrashGameState::Running); }

  // The multipliers of the other players are in descending order, without doubles.
  Routine RunGame(std::int64_t bet, bool isFreeGame, std::vector<float> playerMultipliers);

  CashOutState GetCashOutState() const { return _cashOut; }
  // A cash-out that is pressed is sent in the next frame, at the multiplier that it shows.
  void SetCashOutState(CashOutState state) { _cashOut = state; }
  // Does nothing without a bet, or if it is cashed out already.
  void CashOutAtOnce();
  // The rest of the round runs faster.
  void IncreaseMultiplierRateAfterCashOut() { _hasCashedOut = true; }

  // To two decimals, a half to the even one.
  static float TruncateMultiplier(float multiplier);

 private:
  bool IsCashedOut() const { return _cashOut == CashOutState::SentToServer || _cashOut == CashOutState::Confirmed; }
  float SecondsOfFrame() const;
  float DurationOf(const CrashGameMultiplierSpeedConfiguration& speed) const;
  // Shows what the curve has reached. Returns false once the round has ended.
  bool Advance(float value);
  void End(float multiplier);
  void ShowMultiplier(float multiplier);
  void AnnounceNextPlayer();
  void CheckForCashOut();
  void CheckForGrandMultiplierReached(float multiplier);
  CashOutPayload PayloadAt(float multiplier) const;

  std::shared_ptr<CrashGameViewModel> _viewModel;
  CashOutState _cashOut = CashOutState::None;

  // The current round's.
  std::int64_t _bet = 0;
  std::int64_t _winAmount = 0;
  bool _isFreeGame = false;
  bool _hasCashedOut = false;
  float _multiplier = 0;  // shown
  float _target = 0;
  std::vector<float> _playerMultipliers;  // still to be reached; the lowest is the last
};

}  // namespace qs::crash
