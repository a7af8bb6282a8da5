#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/features/native_slots/bridge/testing/fake_tolvar_platform.h"
#include "client/features/native_slots/rounds/impl/tolvar_player.h"
#include "client/features/slots/player/testing/game_stage.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::native_slots {

// The whole client with the native game 42 open, for player 1001, who has 1,000 coins. The test plays the slot engine.
class GameStage : public slots::GameStage {
 public:
  static constexpr const char* kRoutes = "POST /api/providers/tolvar/*";

  GameStage() {
    Backend().Answer(kRoutes, [this](const SentRequest&) { return NewBalance(Balance); });
    Container().Instance(_platforms).As<ITolvarPlatformFactory>().OnlyInto<TolvarPlayerFactory>();
  }

  void OpenGame() {
    StartToLobby();
    ReopenGame();
  }
  void ReopenGame() {
    SetBets();
    Player = Get<ITolvarPlayerFactory>().Create({.GameId = 42, .RenderRect = {0, 0, 100, 50}}, Bets);
    Show(Player);
  }

  // The engine's events. The backend checks the signed ones, so they are passed on as they are.
  void Send(const std::string& event, const std::string& payload = "") { Slot().Send(event, payload); }
  void StartRound() { Send("roundStarted", R"({"wager":100.0,"token":1,"signature":"a"})"); }
  void EndRound(int win = 50) { Send("roundEnded", R"({"token":2,"wager":100,"win":)" + std::to_string(win) + ".0}"); }
  void PresentRound() { Send("roundPresented", "{}"); }

  FakeTolvarPlatform& Slot() { return *_platforms->Engine; }
  std::vector<std::string> TakeCalls() { return Slot().TakeCalls(); }

  // Waits for the backend's answers. Returns the requests since the last time, as "place_bet {...}".
  std::vector<std::string> TakeRequests() {
    Step(8);
    std::vector<std::string> requests;
    for (const SentRequest& each : Backend().Sent(kRoutes)) {
      requests.push_back(each.Path.substr(each.Path.rfind('/') + 1) + ' ' + each.Body);
    }
    requests.erase(requests.begin(), requests.begin() + _taken);
    _taken += std::ssize(requests);
    return requests;
  }

  static ScriptedAnswer NewBalance(int balance) {
    return {.Body = R"({"user":{"balance":)" + std::to_string(balance) + "}}"};
  }
  static ScriptedAnswer Refusal(int code) {
    return {.Status = 400, .Headers = {{"OV_ERROR_CODE", std::to_string(code)}, {"OV_ERROR_MESSAGE", "refused"}}};
  }

  int Balance = 950;  // in the backend's answers
  std::shared_ptr<ITolvarPlayerContext> Player;

 private:
  const std::shared_ptr<FakeTolvarPlatformFactory> _platforms = Make<FakeTolvarPlatformFactory>();
  std::ptrdiff_t _taken = 0;
};

}  // namespace qs::native_slots
