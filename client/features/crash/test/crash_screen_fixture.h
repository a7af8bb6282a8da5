/*
 * Provides a crash game screen whose surroundings are all under the test's control: bets, rounds,
 * crash points, network and server time. The constructor fills the model, Open shows the view with
 * it and starts listening, and the waiting helpers then advance the stage. The view's events turn
 * into strings that Told hands over and clears, and the handlers also queue the next round, as the
 * game would. Open must come before the helpers that use _view, which is null until then.
 */
#pragma once

#include <gmock/gmock.h>

#include <algorithm>
#include <deque>
#include <memory>
#include <string>
#include <vector>

#include "api/games_play/records.h"
#include "api/runtime/reader.h"
#include "base/format.h"
#include "client/features/crash/game/crash_game_multiplier_generator.h"
#include "client/features/crash/game/crash_game_view_model.h"
#include "client/features/crash/ui/crash_game_view.h"
#include "client/gui/views/testing/view_stage.h"

namespace qs::crash {

// The crash game's screen, with bets of 100, 200 and 500. The test plays the part of CrashGamePlayer and the backend.
class CrashScreenFixture : public testing::Test {
 protected:
  using Strings = std::vector<std::string>;

  CrashScreenFixture() {
    const auto bets = std::make_shared<slots::BetConfiguration>(*api::Read<slots::BetConfiguration::BetLevels>(
        R"([{"bet_enabled": true, "bet_value": 100}, {"bet_enabled": true, "bet_value": 200},
            {"bet_enabled": true, "bet_value": 500}])"));
    bets->SetMinMaxBets(100, 500);
    bets->SetStartBet(100);
    Model->BetConfiguration = bets;
    Model->MultiplierGenerator = Make<CrashGameMultiplierGenerator>(nullptr);
    Model->MinMultiplier = 1;
    Model->GrandMultiplier = 100;
    Model->DelayBetweenRoundsInSeconds = 3;
    Model->RenderRect = {0, 0, 1920, 1080};
    // These functions read the fixture's fields at each call, so a test can change the free bet or
    // the connection while the screen is open.
    Model->FreeGameBet = [this] { return FreeGameBet; };
    Model->IsNetworkConnected = [this] { return IsConnected; };
    Model->ServerTime = [] { return DateTime::UtcNow(); };
    AddRounds(20);
  }

  void AddRounds(int count) {
    for (; count > 0; --count) {
      // Each round gets a player object of its own, because a round's players are shared by
      // pointer and a change to one would otherwise show in all rounds.
      const CrashGameRoundPlayer other{.Name = "Ada", .Wager = 300, .Multiplier = 1.5f};
      Model->QueueRounds({std::make_shared<CrashGameRound>(
          CrashGameRound{.Players = {std::make_shared<CrashGameRoundPlayer>(other)}})});
    }
  }

  // The rounds crash at these multipliers.
  CrashGameView& Open(std::deque<float> multipliers) {
    Model->MultiplierGenerator->SetMultipliersForUpcomingRounds(std::move(multipliers));
    _view = &_stage.Open<CrashGameView>();
    _view->Initialize(Model);
    _view->ReportBalanceStatus(1000);
    // Comes last, so events raised while the screen is set up are not recorded.
    Listen();
    return *_view;
  }

  // What the screen has told since the last call.
  Strings Told() { return std::exchange(_told, {}); }
  // Does not clear beforehand, so the result also holds what was told before the wait and not yet
  // read.
  Strings ToldAfter(float seconds) {
    _stage.Wait(seconds);
    return Told();
  }

  // The bet is placed and accepted, and its round runs.
  void StartRoundWithBet(const Ref<Button>& button) {
    _stage.Tap(button);
    // The answer must name the kind of bet. The addresses are compared to learn whether the tapped
    // button is the free game's.
    _view->PlaceBetSuccessful(button.Get() == _view->BetPanel->FreeGame.Get());
    WaitForRound();
  }
  void WaitForRound() {
    _stage.WaitUntil([this] { return _view->RunningView->Multiplier->IsActive(); }, 20);
    // Discards the bet and whatever else led up to the round, so that a test reads only what
    // happens within it.
    Told();
  }
  // Unlike WaitForRound, this keeps what was told, for the tests that check how a round has ended.
  void WaitForCountdown() {
    _stage.WaitUntil([this] { return _view->CountdownView->Countdown->IsActive(); }, 60);
  }

  void LoseNetwork() {
    // The field changes before the view is told, because the view may ask the model about the
    // connection while it handles the news. The same order holds in FindNetwork.
    IsConnected = false;
    _view->NetworkAvailabilityChanged(false);
  }
  void FindNetwork() {
    IsConnected = true;
    _view->NetworkAvailabilityChanged(true);
  }

  bool IsConnected = true;
  std::int64_t FreeGameBet = 0;
  // Declared before _stage and so destroyed after it, which keeps the model alive while the stage
  // takes down the view.
  const std::shared_ptr<CrashGameViewModel> Model = std::make_shared<CrashGameViewModel>();
  views::ViewStage _stage;
  CrashGameView* _view = nullptr;

 private:
  template <class... Values>
  void Tell(const char* format, const Values&... values) {
    _told.push_back(Format(format, values...));
  }

  void Listen() {
    _view->BetPlaced += [this](BetPlacedPayload bet) { Tell(bet.IsFreeGame ? "free bet {0}" : "bet {0}", bet.Wager); };
    _view->BetForNextRoundPressed +=
        [this](std::int64_t wager, bool isFree) { Tell(isFree ? "next free bet {0}" : "next bet {0}", wager); };
    _view->BetPlacedForNextRound +=
        [this](BetPlacedPayload bet) { Tell(bet.IsFreeGame ? "free bet {0}" : "bet {0}", bet.Wager); };
    _view->CashOutPressed += [this](CashOutPayload cashOut) {
      // The next round is queued once the player's part in this one is over, which is at the press
      // and not at the crash.
      Model->QueueNextRound();
      Tell("cash out {0} at {1:F2}", cashOut.WinAmount, cashOut.Multiplier.CurrentMultiplier);
    };
    _view->GrandMultiplierReached += [this](GrandMultiplierReachedPayload reached) {
      // A player who has cashed out had the next round queued by that press, so a second one here
      // would skip a round.
      if (reached.HasCashedOutInCurrentRound) return;
      Model->QueueNextRound();
      // Someone who only watched gets the next round too, but there is no win to tell.
      if (reached.DidPlayerParticipate()) Tell("grand {0}", reached.WinAmount);
    };
    _view->PlayerCrashed += [this](CrashPayload crash) {
      // The cash-out has settled the bet, so the crash is confirmed at once. In the other case the
      // confirmation is left to the test, which can refuse or delay it.
      if (crash.PlayerCashedOutBeforeCrash) return _view->CrashReportSuccessful();
      Model->QueueNextRound();
      Tell("lost {0}", crash.Wager);
    };
    _view->PlayerWin += [this](std::int64_t win) { Tell("won {0}", win); };
    _view->RoundEnded += [this](RoundEndedPayload round) {
      Tell(round.HasBetForNextRound ? "ended with {0}, the next bet waits" : "ended with {0}", round.Win);
    };
    _view->RequestRounds += [this] { Tell("rounds wanted"); };
    _view->RoundsDataUnavailable += [this] { Tell("no rounds"); };
    _view->HomePressed += [this] { Tell("home"); };
  }

  Strings _told;
};

}  // namespace qs::crash
