/*
 * Declares the object that lets a game driven by its own screen pass as a slot player in the rest
 * of the client. The public part answers from stored flags and the view model, or forwards to the
 * screen. The private part consists of event handlers and the coroutines that they start. Account
 * id, configuration and view model are fixed at construction, while the screen and the help view
 * come and go and are null when closed.
 */
#pragma once

#include <cstdint>
#include <exception>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "base/container.h"
#include "client/features/crash/game/crash_game_payloads.h"
#include "client/features/crash/game/crash_game_round.h"
#include "client/features/crash/game/impl/crash_game_service.h"
#include "client/features/slots/player/slot_player.h"

namespace qs::app {
class ICatchUp;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::network {
class AccountInUse;
class INetworkReachability;
}  // namespace qs::network
namespace qs::slots {
class IGameBalanceProvider;
}

namespace qs::crash {

class CrashGameAnalyticsModel;
class CrashGameDebugManager;
class CrashGameEventProvider;
class CrashGameFreeGameModel;
class CrashGameRoundsProvider;
class CrashGameTutorialManager;
class CrashGameViewModel;
class CrashGameViewProvider;
class GamePlayerAudio;
class ICrashGameTutorialView;
class ICrashGameView;

// The game that the player has opened.
struct CrashGamePlayerConfiguration {
  // Sent along with the bets, settlements and history records, so the backend knows which game
  // they belong to.
  CrashGameSession Session;
  // Used in front of the game's id to form the location for analytics.
  std::string InternalName;
};

// Settles with the backend what happens on the game's screen, and stands for the game in the client's game session.
class CrashGamePlayer final : public Object, public slots::IUltimateSlotPlayer {
 public:
  // Shares the view model but opens nothing. Start has to follow.
  CrashGamePlayer(CrashGamePlayerConfiguration configuration, std::shared_ptr<CrashGameViewModel> viewModel);

  // Opens the screen.
  void Start();

  // Read from the view model, so it needs no screen. The same holds for BetConfiguration.
  Rectangle RenderRect() const override;
  bool IsAutoPlaying() const override { return _isAutoPlaying; }
  // Only stored for whoever asks: this class does not act on it, nor on the interactable, paused
  // and muted flags.
  void SetIsAutoPlaying(bool isAutoPlaying) override { _isAutoPlaying = isAutoPlaying; }
  bool IsPlaying() const override { return _isPlaying; }
  bool IsPlayingFeature() const override { return false; }
  bool Interactable() const override { return _isInteractable; }
  void SetInteractable(bool isInteractable) override { _isInteractable = isInteractable; }
  bool IsPaused() const override { return _isPaused; }
  void SetIsPaused(bool isPaused) override { _isPaused = isPaused; }
  bool IsMuted() const override { return _isMuted; }
  void SetIsMuted(bool isMuted) override { _isMuted = isMuted; }
  // Null because free games are handled through _freeGame.
  slots::IFreeSpinProvider* FreeSpinEligibilityProvider() const override { return nullptr; }
  std::shared_ptr<slots::IBetConfiguration> BetConfiguration() const override;

  // Ignored while there is no screen, as is SetMinMaxBets.
  void SetBet(std::int64_t totalBet) override;
  void SetMinMaxBets(std::int64_t minBet, std::int64_t maxBet) override;
  // Returns a finished task without waiting for requests under way. They still use the members, so
  // the object must live until they end.
  Task<> Destroy() override;

  // The player bets by the screen's own buttons. These throw.
  void Spin() override;
  void TriggerFeature(int featureId) override;
  void SetSpeed(float speed) override;

 private:
  // Decides which of the screen's calls report the outcome. The request is the same for both.
  enum class BetRound { Current, Next };
  using Request = std::function<Task<>()>;

  void ListenToScreen();
  void ListenToClient();
  void PadPreviousMultipliers();

  void OnBetPlaced(BetPlacedPayload bet);
  void OnBetForNextRoundPressed(std::int64_t wager, bool isFreeGame);
  void OnBetPlacedForNextRound(BetPlacedPayload bet);
  bool CanAfford(std::int64_t wager, bool isFreeGame) const;
  // The coins that SpinStarted reports as withdrawn: a wager of 500 gives 500, or 0 in a free
  // game.
  static std::int64_t CoinsFor(const BetPlacedPayload& bet) { return bet.IsFreeGame ? 0 : bet.Wager; }
  // The coroutines here take their payloads by value, because a reference could dangle once they
  // are suspended.
  Task<> PlaceBet(BetPlacedPayload bet, BetRound round);
  // Needs an open screen. A null failure means that the bet was accepted.
  void ShowBet(const BetPlacedPayload& bet, BetRound round, std::exception_ptr failure);

  void OnRoundStarted(RoundStartedPayload round);
  void OnCashOutPressed(CashOutPayload cashOut);
  void OnGrandMultiplierReached(GrandMultiplierReachedPayload reached);
  void OnPlayerCrashed(CrashPayload crash);
  void OnRoundEnded(RoundEndedPayload round);
  // Returns null once the backend has settled the bet.
  Task<std::exception_ptr> Settle(CashOutPayload settled);
  // `failure` is the first attempt's. Returns the last one's.
  Task<std::exception_ptr> RepeatUntilAnswered(Request request, std::exception_ptr failure);
  Task<> CashOut(CashOutPayload cashOut);
  Task<> SettleLostBet(CrashPayload crash);
  Task<> RecordCrash(float multiplier);
  void OnBetFailed(std::exception_ptr failure);
  // A win of 0 is also used for a bet that was refused for lack of coins.
  void EndSpin(std::int64_t win);

  void RequestMoreRounds();
  void OnRoundsUpdated(const CrashGameRounds& rounds);
  void OnRoundsDataUnavailable();

  void OpenHelp();
  void CloseHelp();
  void OnTutorialViewed();
  void OnTestMultipliersWanted(int count);

  std::string Location() const;
  std::string ItemId() const { return std::to_string(_configuration.Session.GameId); }

  CrashGameAnalyticsModel& _analytics = Inject<CrashGameAnalyticsModel>();
  CrashGameDebugManager& _debug = Inject<CrashGameDebugManager>();
  CrashGameEventProvider& _events = Inject<CrashGameEventProvider>();
  CrashGameFreeGameModel& _freeGame = Inject<CrashGameFreeGameModel>();
  CrashGameRoundsProvider& _rounds = Inject<CrashGameRoundsProvider>();
  CrashGameService& _service = Inject<CrashGameService>();
  CrashGameTutorialManager& _tutorials = Inject<CrashGameTutorialManager>();
  CrashGameViewProvider& _views = Inject<CrashGameViewProvider>();
  GamePlayerAudio& _audio = Inject<GamePlayerAudio>();
  app::ICatchUp& _catchUp = Inject<app::ICatchUp>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  // Must stay above _accountId: members are initialized in the order of declaration, and the
  // constructor reads the id from here.
  const network::AccountInUse& _account = Inject<network::AccountInUse>();
  network::INetworkReachability& _network = Inject<network::INetworkReachability>();
  slots::IGameBalanceProvider& _balance = Inject<slots::IGameBalanceProvider>();

  const std::string _accountId;  // of the player who has opened the game
  const CrashGamePlayerConfiguration _configuration;
  const std::shared_ptr<CrashGameViewModel> _viewModel;
  std::shared_ptr<ICrashGameView> _screen;        // null once the game is closed
  std::shared_ptr<ICrashGameTutorialView> _help;  // null while it is closed
  bool _isAutoPlaying = false;
  // True from the placing of a bet until EndSpin. A round without a wager does not set it.
  bool _isPlaying = false;
  bool _isInteractable = false;
  bool _isPaused = false;
  bool _isMuted = false;
};

}  // namespace qs::crash
