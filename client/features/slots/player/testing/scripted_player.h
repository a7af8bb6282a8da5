/*
 * Plays the part of a slot game whose rounds begin and end when a test says so. Spin, auto play
 * and the end of an auto round all go through TryStartRound, which checks the balance and raises
 * the starting events. FinishSpin ends the round and either starts the next one or ends the play.
 * Methods change the fields first, then refresh the bottom bar, then raise the event, so listeners
 * see the new state. Listeners may close the game, which is why the round methods hold a reference
 * to the player while they run.
 */
#pragma once

#include <cstdint>
#include <exception>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "base/completion_source.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/player/decoupled_bottom_bar.h"
#include "client/features/slots/player/game_balance_provider.h"
#include "client/features/slots/player/slot_bottom_bar_state.h"
#include "client/features/slots/player/slot_exception.h"
#include "client/features/slots/player/slot_player.h"

namespace qs::slots {

// The second base is what separates it from the non-fatal type below. Listeners can tell the two
// apart by casting to these interfaces.
class ScriptedFatalException : public ExceptionOf<ScriptedFatalException, SlotException>, public IFatalSlotException {
 public:
  using ExceptionOf::ExceptionOf;
};
class ScriptedNonFatalException : public ExceptionOf<ScriptedNonFatalException, SlotException>,
                                  public INonFatalSlotException {
 public:
  using ExceptionOf::ExceptionOf;
};

// A slot game without reels, for tests. Spin starts a round, which lasts until FinishSpin:
//
//   player.Spin();           // PlayStarted, SpinStarted
//   player.FinishSpin(500);  // SpinEnded, then PlayEnded or the next auto spin
//
// It talks to no backend and changes no balance. Other events are raised directly: player.HomeButtonPressed().
class ScriptedPlayer final : public Object,
                             public IUltimateSlotPlayer,
                             public IKeyboardCanceller,
                             public IDecoupledBottomBar {
 public:
  // Without a ladder every bet is 0. Without a balance the player can afford every bet.
  explicit ScriptedPlayer(std::shared_ptr<ISlotBetConfiguration> bets = nullptr, bool hasBottomBar = true,
                          const IGameBalanceProvider* balance = nullptr)
      : _bets(std::move(bets)), _hasBottomBar(hasBottomBar), _balance(balance) {
    // Keeps HasBalanceForCurrentBet right when the coins change without any call to the player.
    if (_balance) _balance->Balance().Bind(Action(this, &ScriptedPlayer::RefreshBar), false);
    RefreshBar();
  }

  Rectangle Area;
  // Not owned. The test keeps it alive while the player may hand it out.
  IFreeSpinProvider* FreeSpins = nullptr;
  // If set, Destroy waits for it.
  std::optional<CompletionSource<>> Destruction;
  // The player updates it whenever its state changes. A test may also set its values directly.
  const std::shared_ptr<SlotBottomBarState> Bar = std::make_shared<SlotBottomBarState>();

  // What the client asked for.
  std::vector<int> TriggeredFeatures;
  float Speed = 1;
  int KeyboardCancellations = 0;
  int SpinRequests = 0;  // including the refused ones
  bool AreRulesShown = false;
  bool IsDestroyed = false;

  // Ends the running round. Does nothing between rounds.
  void FinishSpin(std::int64_t winAmount = 0) {
    // The flag is cleared before any event, so a listener that calls FinishSpin again cannot end
    // the same round twice.
    if (!std::exchange(_isSpinning, false)) return;
    const auto alive = Self(this);  // a listener may close the game
    Bar->WinMeterText.Set(winAmount);
    SpinEnded({winAmount});
    // A player closed by a SpinEnded listener starts no round and raises no PlayEnded. In auto
    // play a started round returns here with _isPlaying still true, while a refused one falls
    // through to PlayEnded.
    if (IsDestroyed || (_isAutoPlaying && TryStartRound())) return;
    _isPlaying = false;
    RefreshBar();
    PlayEnded();
  }
  void StartFeature() {
    // Independent of the round: a feature can start and end whether or not one is running.
    _isPlayingFeature = true;
    RefreshBar();
    PlayFeatureStarted();
  }
  void EndFeature() {
    _isPlayingFeature = false;
    RefreshBar();
    PlayFeatureEnded();
  }
  // player.Fail(ScriptedFatalException(17, "reels stuck"));
  template <class Error>
  void Fail(Error error) {
    const auto alive = Self(this);
    // Stored with its own type and not thrown, so listeners can cast it to any of its public
    // bases.
    ErrorOccured(std::make_exception_ptr(std::move(error)));
  }

  Rectangle RenderRect() const override { return Area; }
  bool IsAutoPlaying() const override { return _isAutoPlaying; }
  // Switching it on between rounds starts one.
  void SetIsAutoPlaying(bool isAutoPlaying) override {
    // An unchanged value raises no event. A single spin without enough coins therefore reports
    // BalanceInsufficient alone, although TryStartRound switches auto play off there too.
    if (std::exchange(_isAutoPlaying, isAutoPlaying) == isAutoPlaying) return;
    RefreshBar();
    AutoPlayToggled(isAutoPlaying);
    // Reads the fields again, because a listener may have switched auto play off or started a
    // round meanwhile. Switching it off during a round lets that round run until FinishSpin.
    if (_isAutoPlaying && !_isPlaying) TryStartRound();
  }
  bool IsPlaying() const override { return _isPlaying; }
  bool IsPlayingFeature() const override { return _isPlayingFeature; }
  bool Interactable() const override { return _isInteractable; }
  void SetInteractable(bool isInteractable) override {
    _isInteractable = isInteractable;
    RefreshBar();
  }
  bool IsPaused() const override { return _isPaused; }
  // Only recorded. A paused player still accepts Spin and FinishSpin.
  void SetIsPaused(bool isPaused) override { _isPaused = isPaused; }
  bool IsMuted() const override { return _isMuted; }
  void SetIsMuted(bool isMuted) override { _isMuted = isMuted; }
  IFreeSpinProvider* FreeSpinEligibilityProvider() const override { return FreeSpins; }
  std::shared_ptr<IBetConfiguration> BetConfiguration() const override { return _bets; }

  // Ignored during a round and while the game takes no input.
  void Spin() override {
    ++SpinRequests;
    if (_isInteractable && !_isPlaying) TryStartRound();
  }
  void SetBet(std::int64_t totalBet) override {
    if (!_bets) return;
    const std::int64_t bet = _bets->FindClosestBet(totalBet);
    // Reported only on a change, so asking for the current bet again has no effect on the ladder.
    if (bet != _bets->TotalBet()) _bets->ReportCurrentTotalBet(bet);
    RefreshBar();
  }
  void SetMinMaxBets(std::int64_t minBet, std::int64_t maxBet) override {
    if (_bets) _bets->SetMinMaxBets(minBet, maxBet);
    // Matches the current bet against the ladder again under the new limits. Without a ladder this
    // does nothing.
    SetBet(Bet());
  }
  Task<> Destroy() override {
    // Set at once, even if the returned task waits for Destruction. The round flags stay as they
    // are.
    IsDestroyed = true;
    return Destruction ? Destruction->GetTask() : Task<>::FromResult();
  }

  void TriggerFeature(int featureId) override { TriggeredFeatures.push_back(featureId); }
  void SetSpeed(float speed) override { Speed = speed; }
  void CancelKeyboardInput() override { ++KeyboardCancellations; }

  std::shared_ptr<const SlotBottomBarState> TryGetSlotBottomBar() const override {
    return _hasBottomBar ? Bar : nullptr;
  }
  void ToggleGameRules(bool enabled) override {
    // The new value is stored before the event, so a listener that reads AreRulesShown finds it up
    // to date.
    if (std::exchange(AreRulesShown, enabled) != enabled) GameRulesToggled(enabled);
  }
  void IncreaseBet() override { StepBet(1); }
  void DecreaseBet() override { StepBet(-1); }
  void SetMaxBet() override {
    if (_bets) SetBet(_bets->MaxBet());
  }

 private:
  std::int64_t Bet() const { return _bets ? _bets->TotalBet() : 0; }
  // A balance equal to the bet is enough: 100 coins pay for a bet of 100, 99 do not.
  bool CanAffordBet() const { return !_balance || _balance->Balance().Value() >= Bet(); }

  // Starts from the closest enabled bet, so it also works when the current bet is not on a rung.
  // An index past either end is left to FindBetAtIndex.
  void StepBet(int rungs) {
    if (_bets) SetBet(_bets->FindBetAtIndex(_bets->FindEnabledClosestBetIndex(Bet()) + rungs));
  }

  // Returns false if the coins do not cover the bet. The caller checks that no round is running.
  bool TryStartRound() {
    const auto alive = Self(this);
    if (!CanAffordBet()) {
      // Comes before BalanceInsufficient, so listeners of that event find auto play already off.
      SetIsAutoPlaying(false);
      BalanceInsufficient();
      return false;
    }
    _isSpinning = true;
    // Already true between the rounds of auto play, so PlayStarted is raised for the first round
    // only.
    const bool wasPlaying = std::exchange(_isPlaying, true);
    Bar->WinMeterText.Set(0);
    RefreshBar();
    if (!wasPlaying) PlayStarted();
    SpinStarted({Bet()});
    return true;
  }

  // Derives the bar from the fields, so it has to run after each change to one that it reads. The
  // win meter is not among them: TryStartRound sets it to 0 and FinishSpin to the win.
  void RefreshBar() {
    using enum BottomBarSpinState;
    const bool isIdle = _isInteractable && !_isPlaying;
    // False without a ladder. With limits of 100 and 500, a bet of 500 can only be lowered and a
    // bet of 200 can go both ways.
    const bool canRaiseBet = isIdle && _bets && Bet() < _bets->MaxBet();
    Bar->ExitGameInteractable.Set(isIdle);
    Bar->DecreaseBetInteractable.Set(isIdle && _bets && Bet() > _bets->MinBet());
    Bar->IncreaseBetInteractable.Set(canRaiseBet);
    Bar->MaxBetInteractable.Set(canRaiseBet);
    Bar->CurrentBetText.Set(Bet());
    Bar->HasBalanceForCurrentBet.Set(CanAffordBet());
    Bar->GameRulesInteractable.Set(isIdle);
    // Unlike the other buttons it stays active during a round, when it reads STOP.
    Bar->SpinInteractable.Set(_isInteractable);
    // A feature takes precedence over a running round.
    Bar->SpinState.Set(_isPlayingFeature ? FeatureSpin : _isPlaying ? Stop : StandardSpin);
    Bar->SpinPrimaryText.Set(_isPlaying ? "STOP" : "SPIN");
    Bar->IsAutoSpin.Set(_isAutoPlaying);
  }

  const std::shared_ptr<ISlotBetConfiguration> _bets;
  const bool _hasBottomBar;
  // Not owned, and it must outlive the player.
  const IGameBalanceProvider* const _balance;
  bool _isAutoPlaying = false;
  bool _isPlaying = false;  // stays true between the rounds of auto play
  // True from the start of a round until its FinishSpin, so unlike _isPlaying it drops between the
  // rounds of auto play.
  bool _isSpinning = false;
  bool _isPlayingFeature = false;
  bool _isInteractable = true;
  bool _isPaused = false;
  bool _isMuted = false;
};

}  // namespace qs::slots
