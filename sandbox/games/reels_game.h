#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "base/json.h"
#include "sandbox/games/reels_picture.h"

namespace qs {
class WebRequest;
struct WebAnswer;
}  // namespace qs

namespace qs::sandbox {

struct ScriptCall;

// The sandbox's script game. It talks to the client as the page of a real one does: it gets calls and sends messages.
// It plays its rounds with its own server, which is sandbox/backend/script_games.h.
class ReelsGame {
 public:
  using Parameters = std::map<std::string, std::string>;

  // The parameters are those in the URL of the game's script.
  ReelsGame(const std::string& scriptUrl, Parameters parameters, std::function<void(std::string)> sendMessage);
  ~ReelsGame();

  void Handle(const ScriptCall& call);
  // Does `seconds` of the game's work, and draws a frame.
  void Step(float seconds);

 private:
  enum class Phase {
    Loading,
    Idle,
    Spinning,    // until the server has answered and the reels have spun long enough
    Stopping,    // until the last reel has stopped
    Presenting,  // the win is counted up
    Over,        // after a failure, or when the client has closed the game
  };
  using Answered = std::function<void(const WebAnswer&)>;

  void Enter(Phase phase);
  void Play();
  void Fail(const std::string& message);

  void Ask(std::unique_ptr<WebRequest> request, Answered answered);
  void AskServer(const char* call, const Json& body, Answered answered);
  void ReceiveAnswers();
  void OpenSession(const WebAnswer& script);
  void FinishLoading(const WebAnswer& session);
  void CheckConnection();
  void LoseConnection();

  void StartRound();
  void RefuseBet();
  void AskForResult();
  void ReceiveResult(const WebAnswer& answer);
  void EndRound();

  void ClickButton(const std::string& name);
  void ClickPicture(const Json& click);
  void ShowRules(bool areShown);
  void SetBet(std::int64_t level);

  void SendEvent(const char* name, const Json& payload = JsonObject());
  // Tells the client's bottom bar what has changed since the last call.
  void UpdateBar();
  void UpdateButton(const std::string& name, bool isVisible, bool isActive, const char* words = "",
                    const char* smallWords = "");
  void UpdateBar(const std::string& part, const char* type, const JsonObject& data);

  std::int64_t TotalBet() const { return _totalBets.at(static_cast<std::size_t>(_bet)); }
  bool CanPay() const { return _balance >= TotalBet() || _freeSpin["item_method_data"]["wager"] == TotalBet(); }

  const Parameters _parameters;
  const std::function<void(std::string)> _sendMessage;
  std::vector<std::pair<std::unique_ptr<WebRequest>, Answered>> _requests;
  ReelsPicture _picture;

  Phase _phase = Phase::Loading;
  float _secondsInPhase = 0;
  float _secondsSinceContact = 0;  // with the server
  bool _isPolling = false;         // shows the client that the script runs
  bool _isConnected = true;
  bool _isEnabled = true;
  bool _isPaused = false;
  bool _isPlaying = false;  // stays true between the rounds of auto play
  bool _isAutoPlaying = false;
  bool _stopsFast = false;

  std::vector<std::int64_t> _totalBets;
  std::int64_t _bet = 0, _lowestBet = 0, _highestBet = 0;
  std::int64_t _balance = 0;
  Json _freeSpin;                           // as the client offers it, for the server; null without one
  std::int64_t _round = 0;                  // the number of the next round, or of the running one
  std::int64_t _win = 0;                    // of the last round
  Json _result;                             // of the running round; null until the server has answered
  std::map<std::string, std::string> _bar;  // what the client knows of each part
};

}  // namespace qs::sandbox
