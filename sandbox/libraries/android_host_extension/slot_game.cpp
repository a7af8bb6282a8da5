#include "sandbox/libraries/android_host_extension/slot_game.h"

#include <algorithm>
#include <cstdio>
#include <fstream>
#include <iterator>
#include <limits>
#include <stdexcept>

#include "sandbox/libraries/android_host_extension/event_thread.h"

namespace host_extension {
namespace {

namespace json = boost::json;

constexpr double kSpinFrames = 60;
constexpr double kWinFrames = 20;
constexpr double kRecoveryFrames = 90;
constexpr double kForever = std::numeric_limits<double>::infinity();
constexpr double kFramesPerSymbol = 4;
constexpr double kOffScreen = -1000;
constexpr std::int64_t kMiniJackpot = 2;  // counted from 1
constexpr std::string_view kReelStrip = "15926384715";

// As in the application.
enum RecoveryStatus { kInvalidBlob = -5, kStarted = 1, kCompleted = 2 };

constexpr std::uint32_t kNoColor = 0;

constexpr struct Part {
  std::string_view Name;
  double X, Y, Width, Height;  // as shares of the game
  std::uint32_t Color;
  double TextHeight;  // as a share of the part
  bool IsButton = false;
} kParts[] = {
    {"Background", 0, 0, 1, 1, 0x0f3a4a, 0},
    {"Title", 0.2, 0.14, 0.6, 0.1, kNoColor, 0.7},
    {"Jackpots", 0.2, 0.24, 0.6, 0.05, kNoColor, 0.8},
    {"Reel0", 0.2, 0.32, 0.19, 0.36, 0x59407a, 0.7},
    {"Reel1", 0.405, 0.32, 0.19, 0.36, 0x59407a, 0.7},
    {"Reel2", 0.61, 0.32, 0.19, 0.36, 0x59407a, 0.7},
    {"Message", 0.1, 0.7, 0.8, 0.08, kNoColor, 0.8},
    {"Home", 0.02, 0.82, 0.1, 0.08, 0x33699f, 0.4, true},
    {"Rules", 0.02, 0.91, 0.1, 0.08, 0x33699f, 0.4, true},
    {"Balance", 0.14, 0.82, 0.22, 0.17, 0x08080f, 0.25},
    {"BetDown", 0.38, 0.82, 0.06, 0.17, 0x33699f, 0.4, true},
    {"Bet", 0.45, 0.82, 0.16, 0.17, 0x08080f, 0.25},
    {"BetUp", 0.62, 0.82, 0.06, 0.17, 0x33699f, 0.4, true},
    {"Auto", 0.7, 0.82, 0.1, 0.17, 0x8c4dbf, 0.25, true},
    {"Spin", 0.82, 0.82, 0.16, 0.17, 0x26994d, 0.35, true},
};

std::string Grouped(std::int64_t number) {
  std::string text = std::to_string(number);
  for (auto at = static_cast<std::ptrdiff_t>(text.size()) - 3; at > (number < 0); at -= 3) text.insert(at, ",");
  return text;
}

std::string ReadFile(const std::string& path) {
  std::ifstream file(path);
  return {std::istreambuf_iterator<char>(file), {}};
}

std::string Hash(std::string_view text) {
  std::uint32_t hash = 2166136261u;
  for (const char each : text) hash = (hash ^ static_cast<unsigned char>(each)) * 16777619u;
  return std::to_string(hash);
}

std::string TextIn(const json::object& object, std::string_view name) {
  const json::value* value = object.if_contains(name);
  return value && value->is_string() ? std::string(value->get_string()) : "";
}

double NumberIn(const json::object& object, std::string_view name) { return object.at(name).to_number<double>(); }

}  // namespace

SlotGame::SlotGame(Account& account, EventThread& events, const json::object& configuration)
    : _account(account),
      _events(events),
      _session(TextIn(configuration, "sessionId")),
      _recoveryFile(TextIn(configuration, "recoveryFileLocation") + "/" + TextIn(configuration, "gameName") + "_" +
                    TextIn(configuration, "playerId") + "_.json"),
      _x(NumberIn(configuration, "gameX")),
      _y(NumberIn(configuration, "gameY")),
      _width(NumberIn(configuration, "gameWidth")),
      _height(NumberIn(configuration, "gameHeight")),
      _bet(std::max(configuration.at("betIndex").to_number<std::int64_t>(), std::int64_t{0})),
      _lowestBet(configuration.at("minBetLevel").to_number<std::int64_t>()),
      _highestBet(configuration.at("maxBetLevel").to_number<std::int64_t>()),
      _nextToken(configuration.at("initialRoundToken").to_number<std::int64_t>()),
      _roundsPlayed(std::atoll(TextIn(configuration, "persistentGameData").c_str())) {
  const json::array& bets = configuration.at("bets").as_array();
  for (std::size_t i = 0; i < bets.size(); ++i) {
    _totalBets.push_back(bets[i].to_number<std::int64_t>() *
                         configuration.at("scale_factors").as_array().at(i).to_number<std::int64_t>());
  }
  if (const json::value* levels = configuration.if_contains("jackpotLevels")) _jackpots = levels->as_array();

  Send("loading", {{"percentage", 50}});
  ReadArchives(configuration);
  Send("loading", {{"percentage", 100}});
  const bool isComplete = !_title.empty() && !_results.empty();
  if (isComplete) Recover(!configuration.at("clearRecoveryData").as_bool());
  Send("loaded", {{"success", isComplete}});
}

// One archive holds what the game has of its own, and another what it shares with others.
void SlotGame::ReadArchives(const json::object& configuration) {
  for (const json::value& folder : configuration.at("paths").as_array()) {
    const std::string path(folder.as_string());
    if (const std::string game = ReadFile(path + "/game.json"); !game.empty()) {
      _title = TextIn(json::parse(game).as_object(), "title");
    }
    if (const std::string reels = ReadFile(path + "/reels.json"); !reels.empty()) {
      const json::value results = json::parse(reels).at("results");
      for (const json::value& each : results.as_array()) _results.emplace_back(each.as_string());
    }
  }
}

// Ends the round in which the game was left, if the backend knows of it.
void SlotGame::Recover(bool mayResume) {
  const std::string saved = ReadFile(_recoveryFile);
  if (!mayResume) std::remove(_recoveryFile.c_str());
  if (saved.empty() || !mayResume) return;
  json::error_code failure;
  const json::value round = json::parse(saved, failure);
  if (failure || !round.is_object()) return SendRecoveryStatus(kInvalidBlob);
  SendRecoveryStatus(kStarted);
  After(kRecoveryFrames, [this] { SendRecoveryStatus(kCompleted); });
  PlayRound({round.at("token").to_number<std::int64_t>(), round.at("wager").to_number<std::int64_t>(),
             round.at("win").to_number<std::int64_t>(), std::string(round.at("symbols").as_string())},
            Feature::None);
}

void SlotGame::Handle(std::string_view call, const json::value& value) {
  const json::value first = value.is_array() && !value.get_array().empty() ? value.get_array()[0] : json::value();
  if (call == "spin") {
    Spin();
  } else if (call == "setBet") {
    SelectBet(first.to_number<std::int64_t>());
  } else if (call == "updateMinBetLevel") {
    _lowestBet = first.to_number<std::int64_t>();
  } else if (call == "updateMaxBetLevel") {
    _highestBet = first.to_number<std::int64_t>();
  } else if (call == "updateJackpotLevels") {
    _jackpots = value.as_array();
  } else if (call == "setPaused") {
    _isPaused = first.as_bool();
  } else if (call == "setTimerModifier") {
    _speed = first.to_number<double>();
  } else if (call == "notifyAutoPlay") {
    _isAutoPlaying = first.as_bool();
  } else if (call == "trigger") {
    _nextFeature = static_cast<Feature>(first.to_number<int>());
  } else if (call == "jackpotWinAvailable") {
    ShowJackpot(value.as_array());
  } else if (call == "clearRecoveryData") {
    std::remove(_recoveryFile.c_str());
    _round.reset();
  } else if (call == "startTouch") {
    _pressed = ButtonAt(value.at("x").to_number<double>(), value.at("y").to_number<double>());
  } else if (call == "moveTouch") {
    if (value.at("x").to_number<double>() == kOffScreen) _pressed.reset();
  } else if (call == "endTouch") {
    if (_pressed == ButtonAt(value.at("x").to_number<double>(), value.at("y").to_number<double>())) Press(*_pressed);
    _pressed.reset();
  }
}

void SlotGame::Press(std::string_view button) {
  if (button == "Home") {
    _events.Send("requestExitGame", "");
  } else if (button == "Rules") {
    _areRulesShown = !_areRulesShown;
    Send("notifyGameRulesActive", {{"activeState", _areRulesShown}});
  } else if (!_account.IsEnabled) {
    return;
  } else if (button == "Auto") {
    Send("autoPlayToggled", {});
  } else if (button == "BetDown" || button == "BetUp") {
    if (!_round) SelectBet(_bet + (button == "BetUp" ? 1 : -1));
  } else {
    Spin();
  }
}

void SlotGame::SelectBet(std::int64_t level) {
  const auto count = static_cast<std::int64_t>(_totalBets.size());
  _bet = std::clamp(level, std::max(_lowestBet, std::int64_t{0}), std::clamp(_highestBet, _lowestBet, count - 1));
  Send("stakeChanged", {{"value", TotalBet()}});
}

void SlotGame::Spin() {
  if (!_account.IsEnabled || _round) return;
  const std::int64_t wager = TotalBet();
  if (_account.Balance < wager) {
    return Send("balanceInsufficient", {{"balance", _account.Balance}, {"stake", wager}});
  }
  Round round{_nextToken++, wager, 0, _results[static_cast<std::size_t>(_roundsPlayed) % _results.size()]};
  if (round.Symbols.find_first_not_of(round.Symbols[0]) == std::string::npos) {
    round.Win = wager * (round.Symbols[0] - '0');
  }
  std::ofstream(_recoveryFile) << json::object{
      {"token", round.Token}, {"wager", wager}, {"win", round.Win}, {"symbols", round.Symbols}};
  _account.Balance -= wager;
  SendSigned("roundStarted", {{"wager", wager}, {"wager_per_level", json::array{wager}}, {"token", round.Token}});
  PlayRound(std::move(round), std::exchange(_nextFeature, Feature::None));
}

void SlotGame::PlayRound(Round round, Feature feature) {
  _round = std::move(round);
  _isSpinning = true;
  _message.clear();
  After(kSpinFrames, [this] {
    _isSpinning = false;
    _symbols = _round->Symbols;
  });
  if (feature == Feature::FatalError) {
    After(0, [this] { Send("error", {{"code", 17}, {"message", "The reels are stuck"}, {"fatal", true}}); });
    return;
  }
  if (feature == Feature::Jackpot) {
    After(0, [this] { OfferJackpot(); });
    After(kForever, [] {});  // until the application says what was won
  }
  if (feature == Feature::Bonus) {
    After(0, [this] {
      _events.Send("featureStarted", "");
      _round->Win += _round->Wager;
      _message = "Bonus round";
    });
    After(kSpinFrames, [this] {
      SendSigned("featureTotalWinChanged", {{"feature_win_changed_count", 1},
                                            {"wager", _round->Wager},
                                            {"win", _round->Wager},
                                            {"accumulated_win", _round->Wager},
                                            {"feature_name", "bonus"},
                                            {"token", _round->Token}});
    });
    After(kSpinFrames, [this] { _events.Send("featureEnded", ""); });
  }
  After(0, [this] { FinishRound(); });
  After(kWinFrames, [this] { _events.Send("roundPresented", "{}"); });
}

void SlotGame::FinishRound() {
  ++_roundsPlayed;
  if (_round->Win > 0) _message = "You win " + Grouped(_round->Win);
  SendSigned("roundEnded",
             {{"wager", _round->Wager},
              {"win", _round->Win},
              {"persistent_game_data", {{"persistent_data", std::to_string(_roundsPlayed)}, {"updated", true}}},
              {"persistent_global_data", {{"persistent_data", ""}, {"updated", false}}},
              {"token", _round->Token}});
}

void SlotGame::OfferJackpot() {
  _message = "Jackpot!";
  SendSigned("triggerJackpotWin", {{"tier_position", kMiniJackpot}, {"token", _round->Token}});
}

// `win` holds the id, the tier and the coins.
void SlotGame::ShowJackpot(const json::array& win) {
  if (_script.empty() || _script.front().Frames != kForever) return;
  _script.front().Frames = kSpinFrames;
  _message = "You win the jackpot of " + Grouped(win.at(2).to_number<std::int64_t>());
  SendSigned("collectJackpotWin", {{"winID", win.at(0)}, {"token", _round->Token}});
}

void SlotGame::DrawFrame() {
  if (_isPaused) return;
  _framesDrawn += _speed;
  for (double left = _speed; !_script.empty();) {
    if (_script.front().Frames > left) {
      _script.front().Frames -= left;
      return;
    }
    left -= _script.front().Frames;
    const Step step = std::move(_script.front());
    _script.pop_front();
    step.Do();
  }
}

void SlotGame::SendRecoveryStatus(int status) const {
  Send("recoveryStatus", {{"status", status}, {"data", ""}, {"flags", 0}});
}

void SlotGame::Send(const char* eventName, const json::object& payload) const {
  _events.Send(eventName, json::serialize(payload));
}

// The backend checks the signature over all other members, in their order.
void SlotGame::SendSigned(const char* eventName, json::object payload) const {
  payload["tolvar_session_id"] = _session;
  const std::string signature = Hash(json::serialize(payload));
  payload["signature"] = signature;
  Send(eventName, payload);
}

std::string SlotGame::TextOf(std::string_view part) const {
  if (part == "Title") return _title;
  if (part == "Message") return _areRulesShown ? "Three of a kind pay that many times the bet." : _message;
  if (part == "Balance") return "Balance\n" + Grouped(_account.Balance);
  if (part == "Bet") return "Bet\n" + Grouped(TotalBet());
  if (part == "BetDown") return "-";
  if (part == "BetUp") return "+";
  if (part == "Auto") return _isAutoPlaying ? "Stop" : "Auto";
  if (part == "Jackpots") {
    std::string text;
    for (const json::value& each : _jackpots) text += "   " + Grouped(each.to_number<std::int64_t>());
    return text.empty() ? "" : "Jackpots" + text;
  }
  if (part.starts_with("Reel")) {
    const auto reel = static_cast<std::size_t>(part.back() - '0');
    const auto turned = static_cast<std::size_t>(_framesDrawn / kFramesPerSymbol);
    return std::string(1, _isSpinning ? kReelStrip[(turned + reel) % kReelStrip.size()] : _symbols[reel]);
  }
  return part == "Background" ? "" : std::string(part);
}

json::array SlotGame::Picture() const {
  json::array picture;
  for (const Part& each : kParts) {
    picture.push_back({{"name", each.Name},
                       {"text", TextOf(each.Name)},
                       {"color", each.Color},
                       {"x", _x + each.X * _width},
                       {"y", _y + each.Y * _height},
                       {"width", each.Width * _width},
                       {"height", each.Height * _height},
                       {"text_height", each.TextHeight * each.Height * std::min(_height, _width * 9 / 16)}});
  }
  return picture;
}

std::string SlotGame::ButtonAt(double x, double y) const {
  const double shareX = (x - _x) / _width, shareY = (y - _y) / _height;
  const auto isHit = [&](const Part& each) {
    return each.IsButton && shareX >= each.X && shareX < each.X + each.Width && shareY >= each.Y &&
           shareY < each.Y + each.Height;
  };
  const auto found = std::ranges::find_if(kParts, isHit);
  return found == std::end(kParts) ? "" : std::string(found->Name);
}

}  // namespace host_extension
