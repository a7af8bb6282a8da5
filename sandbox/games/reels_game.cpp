/*
 * Plays a slot game as a state machine that Step drives. Calls from the client change the settings
 * or start a round, and answers from the server arrive through callbacks that Step runs before it
 * looks at the phase. A round goes from Idle through Spinning, Stopping and Presenting back to
 * Idle, while ReelsPicture turns the state into frame messages. Everything the client learns goes
 * out through _sendMessage, and the bottom bar hears only of what has changed.
 */
#include "sandbox/games/reels_game.h"

#include <algorithm>

#include "engine/net/web_request.h"
#include "sandbox/games/script_calls.h"

namespace qs::sandbox {
namespace {

constexpr float kLeastSpinSeconds = 0.9f;
constexpr float kWinSeconds = 1.2f;
constexpr float kNoWinSeconds = 0.2f;
constexpr float kSecondsBetweenChecks = 5;  // of the connection
constexpr int kTooFewCoins = 402;           // the server's status
constexpr const char* kNoWin = "123456789123456";

// The client sends flags in both forms.
bool IsOn(const Json& flag) { return flag.Or(false) || flag.Or(0) == 1; }

bool IsBroken(const WebAnswer& answer) { return answer.Result == WebRequestResult::ConnectionError; }

}  // namespace

// Reads the parameters as JSON texts; `at` throws if one is missing. The script is only requested
// here, and its answer is handled in a later Step, so the game stays in Loading until then.
ReelsGame::ReelsGame(const std::string& scriptUrl, Parameters parameters, std::function<void(std::string)> sendMessage)
    : _parameters(std::move(parameters)), _sendMessage(std::move(sendMessage)) {
  const auto read = [&](const char* name) { return Json::Parse(_parameters.at(name)); };
  const Json bets = read("bets"), factors = read("scale_factors");
  for (std::size_t i = 0; i < bets.Items().size(); ++i) {
    // A bet level is an index into this list. A bet of 20 with a factor of 5 makes a total of 100.
    _totalBets.push_back(bets[i].As<std::int64_t>() * factors[i].As<std::int64_t>());
  }
  const auto highest = static_cast<std::int64_t>(_totalBets.size()) - 1;
  const auto readLevel = [&](const char* name, std::int64_t otherwise) {
    const auto level = read(name).As<std::int64_t>();
    // A negative level means that the client sets none. With five bets, a maxBetLevel of -1 gives
    // level 4, the last one.
    return level < 0 ? otherwise : level;
  };
  _lowestBet = readLevel("minBetLevel", 0);
  _highestBet = readLevel("maxBetLevel", highest);
  _bet = readLevel("betIndex", 0);
  _balance = read("balance").As<std::int64_t>();
  _picture.IsOnTablet = _parameters.at("device_type") == "tablet";
  Ask(std::make_unique<WebRequest>(scriptUrl), [this](const WebAnswer& script) { OpenSession(script); });
}

ReelsGame::~ReelsGame() = default;

// The phase and its clock change together, because Play compares the clock with the least duration
// of the phase. The bar comes last, since its buttons depend on the new phase.
void ReelsGame::Enter(Phase phase) {
  _phase = phase;
  _secondsInPhase = 0;
  UpdateBar();
}

void ReelsGame::Step(float seconds) {
  // Answers come first, so that a result received now can already stop the reels in this step.
  // They are also received while loading, which is how the game gets out of that phase.
  ReceiveAnswers();
  if (_isPolling) _sendMessage("frontend_jit_complete,0,0,");
  if (_phase == Phase::Loading || _phase == Phase::Over) return;
  // A paused game still receives answers and sends frames, but its clocks and reels stand still.
  if (_isPaused) seconds = 0;
  _secondsInPhase += seconds;
  _secondsSinceContact += seconds;
  // AskServer sets the clock back to zero, so a check goes out once after five quiet seconds and
  // not at every step. Once the connection is lost, no more checks start from here.
  if (_isConnected && _secondsSinceContact > kSecondsBetweenChecks) CheckConnection();
  Play();
  _picture.LacksCoins = _phase == Phase::Idle && !CanPay();
  _sendMessage(_picture.NextFrame(seconds));
}

void ReelsGame::Play() {
  switch (_phase) {
    case Phase::Idle:
      // If the coins have run out, StartRound ends auto play through RefuseBet, and the next step
      // reaches the line below and reports the end of the play.
      if (_isAutoPlaying) return StartRound();
      if (std::exchange(_isPlaying, false)) SendEvent("playEnded");
      return;
    case Phase::Spinning:
      // A click on stop waives the 0.9 seconds but not the answer, because the symbols to stop at
      // come from it.
      if (_result.IsNull() || (_secondsInPhase < kLeastSpinSeconds && !_stopsFast)) return;
      _picture.Stop(_result["symbols"].As<std::string>(), _stopsFast);
      return Enter(Phase::Stopping);
    case Phase::Stopping:
      if (!_picture.IsSpinning()) EndRound();
      return;
    case Phase::Presenting:
      if (_secondsInPhase < (_win > 0 ? kWinSeconds : kNoWinSeconds)) return;
      SendEvent("roundPresented");
      return Enter(Phase::Idle);
    case Phase::Loading:
    case Phase::Over:
      return;
  }
}

void ReelsGame::Fail(const std::string& message) {
  constexpr int kServerFailed = 55;
  SendEvent("error", JsonObject{{"code", kServerFailed}, {"message", message}, {"fatal", true}});
  // Set without Enter, as the bar is not updated in this phase anyway. Step then does nothing but
  // receive answers and, while polling, report that the script runs.
  _phase = Phase::Over;
}

void ReelsGame::Ask(std::unique_ptr<WebRequest> request, Answered answered) {
  request->Send();
  _requests.emplace_back(std::move(request), std::move(answered));
}

void ReelsGame::AskServer(const char* call, const Json& body, Answered answered) {
  // Counts from the sending of a request, not from its answer.
  _secondsSinceContact = 0;
  auto request = std::make_unique<WebRequest>(
      _parameters.at("server_host") + '/' + call + "?session=" + _parameters.at("game_session_id"), "POST");
  request->Headers.Set("Content-Type", "application/json");
  request->Body = body.ToString();
  Ask(std::move(request), std::move(answered));
}

void ReelsGame::ReceiveAnswers() {
  // A callback may call Ask, which appends to _requests. The loop therefore runs over a list moved
  // out of the member, and requests that are not done yet are put back.
  for (auto& [request, answered] : std::exchange(_requests, {})) {
    if (request->IsDone()) {
      answered(request->Answer());
    } else {
      _requests.emplace_back(std::move(request), std::move(answered));
    }
  }
}

void ReelsGame::OpenSession(const WebAnswer& script) {
  if (script.Result != WebRequestResult::Success) return _sendMessage("unhandled_promise_rejection,0,0,");
  _isPolling = true;
  const Json look = Json::Parse(script.Body);
  _picture.Title = look["title"].As<std::string>();
  _picture.IsPortrait = look["portrait"].As<bool>();
  SendEvent("loading", JsonObject{{"percentage", 50}});
  AskServer("connect", JsonObject(), [this](const WebAnswer& session) { FinishLoading(session); });
}

void ReelsGame::FinishLoading(const WebAnswer& session) {
  if (session.Result != WebRequestResult::Success) {
    SendEvent("loaded", JsonObject{{"success", false}});
    _phase = Phase::Over;
    return;
  }
  _round = Json::Parse(session.Body)["next_round"].As<std::int64_t>();
  // The mask is announced before Enter leaves Loading, and Step sends no frame until then, so the
  // client knows the mask before a frame uses it.
  _sendMessage(ReelsPicture::AnnounceMask());
  SendEvent("assetUpdate", JsonObject{{"asset", "reels.tessaline"}, {"load", true}});
  SendEvent("loading", JsonObject{{"percentage", 100}});
  SendEvent("loaded", JsonObject{{"success", true}});
  SendEvent("stakeChanged", JsonObject{{"stake", TotalBet()}});
  Enter(Phase::Idle);
}

void ReelsGame::CheckConnection() {
  AskServer("connect", JsonObject(), [this](const WebAnswer& answer) {
    if (IsBroken(answer)) return LoseConnection();
    // While the connection holds, a good check passes in silence. Only the first one after a loss
    // goes on to report the recovery.
    if (std::exchange(_isConnected, true)) return;
    SendEvent("connectionRecovered");
    // The answer for the running round may have been lost. _round grows only when a result
    // arrives, so this asks for the same round again.
    if (_phase == Phase::Spinning && _result.IsNull()) AskForResult();
  });
}

// The client decides when to try again.
void ReelsGame::LoseConnection() {
  _isConnected = false;
  SendEvent("connectionDropped");
}

void ReelsGame::StartRound() {
  if (_phase != Phase::Idle || !_isEnabled || _picture.AreRulesShown) return;
  if (!CanPay()) {
    _picture.ShowWin(0, "");  // so that the picture tells why nothing happens
    return RefuseBet();
  }
  // Sent once for a series of rounds: auto play keeps _isPlaying true until Play finds the game
  // idle without it.
  if (!std::exchange(_isPlaying, true)) SendEvent("playStarted", JsonObject{{"autoplayActive", _isAutoPlaying}});
  SendEvent("roundStarted", JsonObject{{"wager", TotalBet()}});
  // Play waits for a result that is not null, so the last round's must go before the new phase
  // begins, or the reels would stop at the old symbols.
  _result = nullptr;
  _stopsFast = false;
  _win = 0;
  _picture.Spin();
  Enter(Phase::Spinning);
  AskForResult();
}

// Ends auto play before updating the bar, or the bar would keep showing STOP.
void ReelsGame::RefuseBet() {
  _isAutoPlaying = false;
  UpdateBar();
  SendEvent("balanceInsufficient", JsonObject{{"balance", _balance}, {"stake", TotalBet()}});
}

void ReelsGame::AskForResult() {
  AskServer("process_spin", JsonObject{{"round", _round}, {"wager", TotalBet()}, {"sponsored_spin", _freeSpin}},
            [this](const WebAnswer& answer) { ReceiveResult(answer); });
}

void ReelsGame::ReceiveResult(const WebAnswer& answer) {
  if (IsBroken(answer)) return LoseConnection();
  if (answer.Status == kTooFewCoins) {  // the player has spent them on another phone
    // The reels are turning already, so they get a losing result to stop at, and the round ends in
    // the usual way. The round number stays the same.
    _result = JsonObject{{"symbols", kNoWin}, {"win", 0}, {"winners", ""}};
    return RefuseBet();
  }
  if (answer.Result != WebRequestResult::Success) return Fail("The server refused a round");
  _result = Json::Parse(answer.Body);
  // The event carries the number of this round and leaves _round at the next: 7 is sent, and 8 is
  // kept. The balance is not touched here, because it changes only when the client calls
  // updateBalance.
  const JsonObject data{{"spinId", std::to_string(_round++)}, {"totalTimeMs", 0}, {"body", _result}};
  SendEvent("serverResponse", JsonObject{{"api", "process_spin"}, {"data", data}});
}

// Needs a result, which Play makes sure of before it enters Stopping. The win and the free spin
// are settled before Enter, because the bar that it updates shows the win and whether the player
// can pay.
void ReelsGame::EndRound() {
  _freeSpin = nullptr;  // the client offers the next one
  _win = _result["win"].As<std::int64_t>();
  _picture.ShowWin(_win, _result["winners"].As<std::string>());
  SendEvent("roundEnded", JsonObject{{"win", _win}});
  Enter(Phase::Presenting);
}

void ReelsGame::Handle(const ScriptCall& call) {
  const auto& [function, arguments] = call;
  const Json value = arguments.empty() ? Json() : arguments[0];
  if (function == "processExternalButtonEvent") {
    ClickButton(value.As<std::string>());
  } else if (function == "onMouseClick") {
    ClickPicture(value);
  } else if (function == "requestAutoplayEnabled" || function == "triggerAutoPlay") {
    _isAutoPlaying = IsOn(value);
  } else if (function == "spin") {
    StartRound();
  } else if (function == "setBet") {
    SetBet(value.As<std::int64_t>());
  } else if (function == "updateBetLevels") {
    // The limits must be in place first, because SetBet clamps the level to them.
    _lowestBet = arguments.at(1).As<std::int64_t>();
    _highestBet = arguments.at(2).As<std::int64_t>();
    SetBet(value.As<std::int64_t>());
  } else if (function == "updateBalance") {
    _balance = value.As<std::int64_t>();
  } else if (function == "setPayloadData") {
    _freeSpin = arguments.at(1);
  } else if (function == "setEnabled") {
    _isEnabled = IsOn(value);
  } else if (function == "setPaused") {
    _isPaused = IsOn(value);
  } else if (function == "reconnectSocket") {
    CheckConnection();
  } else if (function == "fullRendering") {
    _picture.SendsWholeFrames = IsOn(value);
  } else if (function == "frontendTimerActive") {
    _isPolling = IsOn(value);
  } else if (function == "findPath") {
    const std::string path = arguments.at(1).As<std::string>();
    const Json found = JsonObject{{"foundId", ReelsPicture::FindElement(path.substr(path.rfind('/') + 1))}};
    _sendMessage("findPath,0,0," + found.ToString());
  } else if (function == "dispose") {
    // Without this, an answer still under way could run its callback and lead the closed game into
    // another phase.
    _requests.clear();
    _phase = Phase::Over;
  }
  // Any call may have changed what the bar shows. Parts that stayed the same send nothing.
  UpdateBar();
}

void ReelsGame::ClickButton(const std::string& name) {
  const bool isIdle = _phase == Phase::Idle && _isEnabled;
  if (name == "ButtonDeckScene.SpinButton") {
    StartRound();
  } else if (name == "ButtonDeckScene.StopButton") {
    _stopsFast = true;
    // While the reels still wait for the result, the flag is enough. Once they are stopping, their
    // ends are already set, so they must be told again to end sooner.
    if (_phase == Phase::Stopping) _picture.Stop(_result["symbols"].As<std::string>(), true);
  } else if (name == "ButtonDeckScene.IncrementBetButton" && isIdle) {
    SetBet(_bet + 1);
  } else if (name == "ButtonDeckScene.DecrementBetButton" && isIdle) {
    SetBet(_bet - 1);
  } else if (name == "ButtonDeckScene.MaxBetButton" && isIdle) {
    SetBet(_highestBet);
  } else if (name == "UPIScene.GameRulesButton" && isIdle) {
    ShowRules(true);
  } else if (name == "HelpScene.ExitButton") {
    ShowRules(false);
  }
}

void ReelsGame::ClickPicture(const Json& click) {
  const bool isReleased = click["buttonState"].Or(0) == 1;
  Vector2 position(static_cast<float>(click["position"]["x"].Or(0)), static_cast<float>(click["position"]["y"].Or(0)));
  // The client scales clicks as if every game were in landscape.
  if (_picture.IsPortrait) {
    const Vector2 upright = ReelsPicture::SizeOf(true), usual = ReelsPicture::SizeOf(false);
    position = {position.X * upright.X / usual.X, position.Y * upright.Y / usual.Y};
  }
  if (!isReleased || !_isEnabled) return;
  if (ReelsPicture::HomeButton(_picture.IsPortrait).Contains(position)) {
    _isAutoPlaying = false;  // the client needs a moment to leave
    return SendEvent("requestExitGame");
  }
  // A click anywhere but on the home button closes the rules. It does nothing if they are not
  // shown.
  ShowRules(false);
}

void ReelsGame::ShowRules(bool areShown) {
  if (std::exchange(_picture.AreRulesShown, areShown) == areShown) return;
  SendEvent("notifyGameRulesActive", JsonObject{{"activeState", areShown}});
}

void ReelsGame::SetBet(std::int64_t level) {
  // One step beyond a limit is harmless: with levels 0 to 4 and level 4 chosen, 5 becomes 4 again
  // and no event is sent. The lowest level must not lie above the highest, as std::clamp requires.
  level = std::clamp(level, _lowestBet, _highestBet);
  if (std::exchange(_bet, level) != level) SendEvent("stakeChanged", JsonObject{{"stake", TotalBet()}});
}

void ReelsGame::SendEvent(const char* name, const Json& payload) {
  _sendMessage("sendMessage,0,0," + Json(JsonObject{{"command", name}, {"payload", payload}}).ToString());
}

void ReelsGame::UpdateBar() {
  if (_phase == Phase::Loading || _phase == Phase::Over) return;
  const bool isIdle = _phase == Phase::Idle && _isEnabled && !_isAutoPlaying;
  const bool canBet = isIdle && !_picture.AreRulesShown;
  // Auto play counts as spinning even between its rounds, so the button keeps saying STOP and does
  // not flicker.
  const bool isSpinning = _phase == Phase::Spinning || _phase == Phase::Stopping || _isAutoPlaying;
  // The bar has one button for both, with the words of the first.
  UpdateButton("ButtonDeckScene.SpinButton", !isSpinning, canBet, isSpinning ? "STOP" : "SPIN",
               isSpinning ? "" : "Hold for auto-spin");
  UpdateButton("ButtonDeckScene.StopButton", isSpinning, isSpinning && _isEnabled);
  UpdateButton("ButtonDeckScene.IncrementBetButton", true, canBet && _bet < _highestBet);
  UpdateButton("ButtonDeckScene.DecrementBetButton", true, canBet && _bet > _lowestBet);
  UpdateButton("ButtonDeckScene.MaxBetButton", true, canBet && _bet < _highestBet);
  UpdateButton("UPIScene.GameRulesButton", true, isIdle);
  UpdateBar("AutoPlay", "AutoPlayEvent", {{"enabled", _isAutoPlaying}});
  UpdateBar("Bet", "MeterEvent",
            {{"name", "TotalBetMeter"}, {"targetValue", TotalBet()}, {"sufficientBalance", CanPay()}});
  UpdateBar("Win", "MeterEvent",
            {{"name", "WinMeter"}, {"initialValue", 0}, {"targetValue", _win}, {"updateDuration", kWinSeconds}});
}

void ReelsGame::UpdateButton(const std::string& name, bool isVisible, bool isActive, const char* words,
                             const char* smallWords) {
  // An event holds a single state, but a button has two: whether it is shown and whether it works.
  // Each is remembered under a key of its own, and the ending added to the name is never sent.
  const auto update = [&](const char* quality, const char* state) {
    UpdateBar(name + quality, "ButtonEvent",
              {{"buttonName", name}, {"buttonState", state}, {"msgLine1", words}, {"msgLine2", smallWords}});
  };
  update(" is shown", isVisible ? "visible" : "hidden");
  update(" works", isActive ? "active" : "deactive");
}

void ReelsGame::UpdateBar(const std::string& part, const char* type, const JsonObject& data) {
  const Json event = JsonObject{{"type", type}, {"data", data}};
  std::string text = event.ToString();
  // A part that is not known yet starts as an empty text, which no event equals, so its first
  // state is always sent.
  std::string& known = _bar[part];
  if (known == text) return;
  known = std::move(text);
  SendEvent("externalButtonDeckEvent", event);
}

}  // namespace qs::sandbox
