/*
 * Plays a round as a queue of timed steps: a spin takes the bet, saves the round to a file and
 * queues the steps, and Advance runs those whose frames have passed. The steps send the events
 * that tell the application how the round goes. The round stays in `_round` after its last step
 * and blocks the next spin until the call "clearRecoveryData" drops it together with the file.
 * Texts, places and enabled states are worked out afresh from this state by Parts, which serves
 * both touches and drawing.
 */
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

// Must not be shorter than the reels need: the last one stops after 50 + 12 * 4 = 98 frames, and
// the result is announced after this wait.
constexpr double kSpinFrames = 100;
constexpr double kWinFrames = 60;  // to count the win up
constexpr double kPulseFrames = 240;
constexpr double kRecoveryFrames = 90;
// Taking frames off infinity leaves infinity, so a step of this length waits until ShowJackpot
// gives it a finite one.
constexpr double kForever = std::numeric_limits<double>::infinity();
constexpr double kOffScreen = -1000;
constexpr std::int64_t kMiniJackpot = 2;  // counted from 1

// As in the application.
enum RecoveryStatus { kInvalidBlob = -5, kStarted = 1, kCompleted = 2 };

using Kind = Part::Kind;
struct PartLayout {
  std::string_view Name;
  Kind Type;
  Area Place;  // as shares of the game
};
// The client's top bar covers a little of the game, and a long mission's bar lies above the title.
constexpr PartLayout kLandscape[] = {
    {"Title", Kind::Words, {0.2, 0.16, 0.6, 0.048}},      {"Message", Kind::Win, {0.2, 0.208, 0.6, 0.04}},
    {"Reels", Kind::Reels, {0.17, 0.25, 0.66, 0.57}},     {"Home", Kind::Button, {0.012, 0.11, 0.1, 0.09}},
    {"Rules", Kind::Button, {0.012, 0.84, 0.09, 0.14}},   {"Balance", Kind::Field, {0.11, 0.84, 0.17, 0.14}},
    {"BetDown", Kind::Button, {0.295, 0.84, 0.06, 0.14}}, {"Bet", Kind::Field, {0.36, 0.84, 0.13, 0.14}},
    {"BetUp", Kind::Button, {0.495, 0.84, 0.06, 0.14}},   {"Win", Kind::Field, {0.57, 0.84, 0.15, 0.14}},
    {"Auto", Kind::Button, {0.735, 0.84, 0.09, 0.14}},    {"Spin", Kind::SpinButton, {0.833, 0.84, 0.155, 0.14}},
};
constexpr PartLayout kPortrait[] = {
    {"Title", Kind::Words, {0.25, 0.042, 0.5, 0.042}},     {"Message", Kind::Win, {0.05, 0.097, 0.9, 0.032}},
    {"Reels", Kind::Reels, {0.025, 0.31, 0.95, 0.36}},     {"Home", Kind::Button, {0.025, 0.03, 0.2, 0.065}},
    {"Rules", Kind::Button, {0.775, 0.03, 0.2, 0.065}},    {"Balance", Kind::Field, {0.025, 0.69, 0.465, 0.075}},
    {"BetDown", Kind::Button, {0.025, 0.78, 0.13, 0.085}}, {"Bet", Kind::Field, {0.17, 0.78, 0.32, 0.085}},
    {"BetUp", Kind::Button, {0.505, 0.78, 0.13, 0.085}},   {"Win", Kind::Field, {0.51, 0.69, 0.465, 0.075}},
    {"Auto", Kind::Button, {0.65, 0.78, 0.325, 0.085}},    {"Spin", Kind::SpinButton, {0.025, 0.88, 0.95, 0.1}},
};

// Puts the commas in from the right, so that earlier positions stay valid: 1234567 becomes
// 1234,567 and then 1,234,567. For a negative number the loop stops at 1 instead of 0, or -123
// would become -,123.
std::string Grouped(std::int64_t number) {
  std::string text = std::to_string(number);
  for (auto at = static_cast<std::ptrdiff_t>(text.size()) - 3; at > (number < 0); at -= 3) text.insert(at, ",");
  return text;
}

// A file that cannot be opened reads as empty, which the callers take for absent.
std::string ReadFile(const std::string& path) {
  std::ifstream file(path);
  return {std::istreambuf_iterator<char>(file), {}};
}

// This is 32-bit FNV-1a, written as a decimal number. The cast keeps bytes above 127 from being
// sign-extended into the upper bits where char is signed.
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

// A missing or mistyped number throws, and then there is no game. The members before the body
// depend only on the configuration; a negative bet index becomes 0, and saved data that does not
// start with a number counts as no rounds played.
SlotGame::SlotGame(Account& account, EventThread& events, const json::object& configuration)
    : _account(account),
      _events(events),
      _session(TextIn(configuration, "sessionId")),
      _recoveryFile(TextIn(configuration, "recoveryFileLocation") + "/" + TextIn(configuration, "gameName") + "_" +
                    TextIn(configuration, "playerId") + "_.json"),
      _area{NumberIn(configuration, "gameX"), NumberIn(configuration, "gameY"), NumberIn(configuration, "gameWidth"),
            NumberIn(configuration, "gameHeight")},
      _bet(std::max(configuration.at("betIndex").to_number<std::int64_t>(), std::int64_t{0})),
      _lowestBet(configuration.at("minBetLevel").to_number<std::int64_t>()),
      _highestBet(configuration.at("maxBetLevel").to_number<std::int64_t>()),
      _nextToken(configuration.at("initialRoundToken").to_number<std::int64_t>()),
      _roundsPlayed(std::atoll(TextIn(configuration, "persistentGameData").c_str())) {
  const json::array& bets = configuration.at("bets").as_array();
  for (std::size_t i = 0; i < bets.size(); ++i) {
    // A bet of 20 with a factor of 5 costs 100 coins. There must be a factor for each bet, or at()
    // throws.
    _totalBets.push_back(bets[i].to_number<std::int64_t>() *
                         configuration.at("scale_factors").as_array().at(i).to_number<std::int64_t>());
  }
  // This also rejects an empty list of bets. TotalBet and AllowedBet rely on at least one bet and
  // on a valid index.
  if (_bet >= std::ssize(_totalBets)) throw std::out_of_range("There is no such bet");
  if (const json::value* levels = configuration.if_contains("jackpotLevels")) _jackpots = levels->as_array();

  Send("loading", {{"percentage", 50}});
  ReadArchives(configuration);
  Send("loading", {{"percentage", 100}});
  // Title and results may come from different folders, so this can only be judged after all of
  // them have been read.
  const bool isComplete = !_title.empty() && !_results.empty();
  if (isComplete) Recover(!configuration.at("clearRecoveryData").as_bool());
  Send("loaded", {{"success", isComplete}});
}

// One archive holds what the game has of its own, and another what it shares with others.
void SlotGame::ReadArchives(const json::object& configuration) {
  // Results add up over the folders, while a later title, look or pay table replaces an earlier
  // one. A folder may lack either file, but a malformed one throws.
  for (const json::value& folder : configuration.at("paths").as_array()) {
    const std::string path(folder.as_string());
    if (const std::string file = ReadFile(path + "/game.json"); !file.empty()) {
      const json::object game = json::parse(file).as_object();
      _title = TextIn(game, "title");
      _look.Number = game.at("number").to_number<int>();
      const auto channel = [&](int index) {
        // Colours are shares from 0 to 1, cut to whole numbers: 0.5 gives 127.
        return static_cast<std::uint8_t>(255 * game.at("color").at(index).to_number<double>());
      };
      _look.Tint = {channel(0), channel(1), channel(2)};
    }
    if (const std::string file = ReadFile(path + "/reels.json"); !file.empty()) {
      const json::value reels = json::parse(file);
      _look.Pays = json::value_to<decltype(_look.Pays)>(reels.at("pays"));
      for (const json::value& each : reels.at("results").as_array()) {
        const json::object& result = each.as_object();
        _results.push_back({TextIn(result, "symbols"), TextIn(result, "winners"), result.at("pays").to_number<int>()});
      }
    }
  }
}

// Ends the round in which the game was left, if the backend knows of it.
void SlotGame::Recover(bool mayResume) {
  const std::string saved = ReadFile(_recoveryFile);
  if (!mayResume) std::remove(_recoveryFile.c_str());
  // In these cases the application hears nothing about recovery.
  if (saved.empty() || !mayResume) return;
  Round round;
  Feature feature = Feature::None;
  try {
    const json::value read = json::parse(saved);
    // Balance stays unset, because the bet was taken before the game was left and is not taken
    // again. Nothing of the game changes until the whole file has been read.
    round = {read.at("token").to_number<std::int64_t>(), read.at("wager").to_number<std::int64_t>(),
             read.at("win").to_number<std::int64_t>(), json::value_to<std::string>(read.at("symbols")),
             json::value_to<std::string>(read.at("winners"))};
    // A bonus round comes back as a plain one, since its bonus is already part of the saved win. A
    // jackpot has to be offered again.
    if (read.at("hasJackpot").as_bool()) feature = Feature::Jackpot;
  } catch (const std::exception&) {  // torn, or saved by another version
    return SendRecoveryStatus(kInvalidBlob);
  }
  SendRecoveryStatus(kStarted);
  // Queued ahead of the round's own steps, and each step counts from the end of the one before. At
  // normal speed the recovery is therefore completed at frame 90 and the round ends at frame 190
  // at the earliest.
  After(kRecoveryFrames, [this] { SendRecoveryStatus(kCompleted); });
  PlayRound(std::move(round), feature);
}

void SlotGame::Handle(std::string_view call, const json::value& value) {
  // Null if the parameter is not an array or is empty; the calls below that need a number or a
  // flag then throw.
  const json::value first = value.is_array() && !value.get_array().empty() ? value.get_array()[0] : json::value();
  if (call == "spin") {
    Spin();
  } else if (call == "setBet") {
    SelectBet(first.to_number<std::int64_t>());
  } else if (call == "updateMinBetLevel") {
    // New limits leave the current bet alone until the next one is selected.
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
    // This lets the next spin start. It has to come after "roundEnded", because the steps up to
    // that event read `_round`.
    _round.reset();
  } else if (call == "startTouch") {
    // Holds an empty name if the touch hit no button, which differs from no touch at all.
    _pressed = ButtonAt(value.at("x").to_number<double>(), value.at("y").to_number<double>());
  } else if (call == "moveTouch") {
    // Other moves are ignored, so a finger may leave the button and come back before it is lifted.
    if (value.at("x").to_number<double>() == kOffScreen) _pressed.reset();
  } else if (call == "endTouch") {
    // Without a touch in progress the comparison is false, so `_pressed` is only read when it is
    // set. Two empty names do match, which lets a tap beside the buttons close the rules.
    if (_pressed == ButtonAt(value.at("x").to_number<double>(), value.at("y").to_number<double>())) Press(*_pressed);
    _pressed.reset();
  }
}

void SlotGame::Press(std::string_view button) {
  if (button == "Home") {
    _events.Send("requestExitGame", "");
  } else if (_areRulesShown || (button == "Rules" && IsEnabled(button))) {  // any other button closes them
    // A rejected tap restarts the count too: of taps at frames 0, 15 and 30, only the first has an
    // effect. "Auto" shares this counter.
    if (std::exchange(_framesSinceToggle, 0) <= kDoubleTapFrames) return;
    _areRulesShown = !_areRulesShown;
    Send("notifyGameRulesActive", {{"activeState", _areRulesShown}});
  } else if (button == "Auto" && (_account.IsEnabled || _isAutoPlaying)) {  // it also stops while a bet is settled
    // This only asks for the change; `_isAutoPlaying` follows when the application calls
    // "notifyAutoPlay".
    if (std::exchange(_framesSinceToggle, 0) > kDoubleTapFrames) Send("autoPlayToggled", {});
  } else if (!_account.IsEnabled || button.empty() || !IsEnabled(button)) {
    return;
  } else if (button == "BetDown" || button == "BetUp") {
    SelectBet(_bet + (button == "BetUp" ? 1 : -1));
  } else {
    Spin();
  }
}

void SlotGame::SelectBet(std::int64_t level) {
  // The event goes out even if the limits leave the bet as it was.
  _bet = AllowedBet(level);
  Send("stakeChanged", {{"value", TotalBet()}});
}

// The application sends -1 for a limit that is none of the bets.
std::int64_t SlotGame::AllowedBet(std::int64_t level) const {
  const auto last = static_cast<std::int64_t>(_totalBets.size()) - 1;
  const std::int64_t lowest = std::clamp(_lowestBet, std::int64_t{0}, last);
  // The upper limit is kept from falling below the lower one, as std::clamp requires. With five
  // bets and limits 1 and 9, level 7 gives 4; with limits 3 and 1, only 3 is left.
  return std::clamp(level, lowest, std::clamp(_highestBet, lowest, last));
}

void SlotGame::Spin() {
  if (!_account.IsEnabled || _round || _results.empty()) return;
  const std::int64_t wager = TotalBet();
  if (_account.Balance < wager) {
    _win = 0;  // so that the message tells why nothing happens
    _winners.clear();
    return Send("balanceInsufficient", {{"balance", _account.Balance}, {"stake", wager}});
  }
  // The results take turns: with five of them, the round after seven played ones gets number 2.
  // The count rises only in FinishRound, so a round that never gets there does not use up its
  // result.
  const Result& result = _results[static_cast<std::size_t>(_roundsPlayed) % _results.size()];
  // Taken only once the bet can be paid, so a refused spin keeps the feature for the next one.
  const Feature feature = std::exchange(_nextFeature, Feature::None);
  const std::int64_t bonus = feature == Feature::Bonus ? wager : 0;
  // A bonus adds the bet once more: with a bet of 100 and a result that pays 3 times, the win is
  // 400.
  Round round{_nextToken++, wager, wager * result.Pays + bonus, result.Symbols, result.Winners};
  // Written before the bet is taken and announced, so that a round the application knows of can be
  // recovered. The temporary stream closes the file at the end of this statement.
  std::ofstream(_recoveryFile) << json::object{{"token", round.Token},     {"wager", wager},
                                               {"win", round.Win},         {"symbols", round.Symbols},
                                               {"winners", round.Winners}, {"hasJackpot", feature == Feature::Jackpot}};
  round.Balance = _account.Balance -= wager;
  SendSigned("roundStarted", {{"wager", wager}, {"wager_per_level", json::array{wager}}, {"token", round.Token}});
  PlayRound(std::move(round), feature);
}

// Queues the whole round at once. Each step waits for its own frames after the step before it, so
// those with 0 frames run in the same frame as their predecessor.
void SlotGame::PlayRound(Round round, Feature feature) {
  _round = std::move(round);
  _reels.Spin(_round->Symbols);
  _message.clear();
  _win = 0;
  _winners.clear();
  After(kSpinFrames, [] {});
  if (feature == Feature::FatalError) {
    After(0, [this] { Send("error", {{"code", 17}, {"message", "The reels are stuck"}, {"fatal", true}}); });
    // The round is not ended, so it blocks further spins, and its file remains for a later
    // recovery.
    return;
  }
  if (feature == Feature::Jackpot) {
    After(0, [this] { OfferJackpot(); });
    After(kForever, [] {});  // until the application says what was won
  }
  if (feature == Feature::Bonus) {
    // The application places the bet with the event that follows. Until then, a player who leaves loses the round.
    After(0, [this] {
      _events.Send("featureStarted", "");
      _message = "Bonus round";
      SendSigned("featureTotalWinChanged", {{"feature_win_changed_count", 1},
                                            {"wager", _round->Wager},
                                            {"win", _round->Wager},
                                            {"accumulated_win", _round->Wager},
                                            {"feature_name", "bonus"},
                                            {"token", _round->Token}});
    });
    // The bonus shows from frame 100 to frame 300 at normal speed, and the round ends right after
    // it.
    After(2 * kSpinFrames, [this] {
      _events.Send("featureEnded", "");
      _message.clear();
    });
  }
  After(0, [this] { FinishRound(); });
  // The length is settled now, while `_round` is sure to exist; the action itself does not need
  // it. Without a win the event directly follows "roundEnded".
  After(_round->Win > 0 ? kWinFrames : 0, [this] { _events.Send("roundPresented", "{}"); });
}

void SlotGame::FinishRound() {
  // Counted before the event is built, so that the saved number includes this round.
  ++_roundsPlayed;
  _win = _round->Win;
  _winners = _round->Winners;
  _framesSinceWin = 0;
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
  // Only the endless step marks an offer that waits for its answer. An answer that comes too
  // early, twice or without an offer is ignored.
  if (_script.empty() || _script.front().Frames != kForever) return;
  _script.front().Frames = kSpinFrames;
  // The coins are not added to the round's win. The message takes precedence over the others and
  // stays until the next round starts.
  _message = "You win the jackpot of " + Grouped(win.at(2).to_number<std::int64_t>());
  SendSigned("collectJackpotWin", {{"winID", win.at(0)}, {"token", _round->Token}});
}

void SlotGame::Advance() {
  if (_isPaused) return;
  _reels.Advance(_speed);
  _framesSinceWin += _speed;
  // Counts real frames, whatever the speed, since it measures the player's taps.
  ++_framesSinceToggle;
  // Time left over from one step goes to the next: at speed 30, a step with 10 frames left runs,
  // and one of 60 behind it drops to 40.
  for (double left = _speed; !_script.empty();) {
    if (_script.front().Frames > left) {
      _script.front().Frames -= left;
      return;
    }
    left -= _script.front().Frames;
    // Taken off the queue first, so that the action could change the queue without destroying
    // itself.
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
  // The session is added before hashing so that the signature covers it, and the signature comes
  // last because it cannot cover itself.
  payload["tolvar_session_id"] = _session;
  const std::string signature = Hash(json::serialize(payload));
  payload["signature"] = signature;
  Send(eventName, payload);
}

std::int64_t SlotGame::CountedWin() const {
  // Rises evenly and then stays: a win of 300 shows as 150 after 30 frames and as 300 from frame
  // 60 on.
  return static_cast<std::int64_t>(static_cast<double>(_win) * std::min(_framesSinceWin / kWinFrames, 1.0));
}

std::string SlotGame::TextOf(std::string_view part) const {
  if (part == "Title") return _title;
  // The application may send the balance from before the bet until the backend has settled it.
  if (part == "Balance") {
    // A balance of 0 after the bet is still a set value and is shown as such.
    return "Balance\n" + Grouped(_round && _round->Balance ? *_round->Balance : _account.Balance);
  }
  if (part == "Bet") return "Bet\n" + Grouped(TotalBet());
  if (part == "Win") return "Win\n" + Grouped(CountedWin());
  if (part == "BetDown") return "−";
  if (part == "BetUp") return "+";
  if (part == "Auto") return _isAutoPlaying ? "Stop" : "Auto";
  if (part == "Message") {
    if (!_message.empty()) return _message;
    // The first text that applies is shown, so a win hides the lack of coins and the jackpots
    // until the next spin.
    if (_win > 0) return "You win " + Grouped(CountedWin());
    if (!_round && _account.Balance < TotalBet()) return "Not enough coins";
    std::string text;
    for (const json::value& each : _jackpots) text += "   " + Grouped(each.to_number<std::int64_t>());
    return text.empty() ? "" : "Jackpots" + text;
  }
  return part == "Reels" ? "" : std::string(part);
}

bool SlotGame::IsEnabled(std::string_view part) const {
  const bool isReady = !_round && !_isAutoPlaying && _account.IsEnabled && !_areRulesShown;
  // At a limit, AllowedBet returns the current bet and the button goes off. If the upper limit has
  // dropped from 4 to 2 while the bet is 4, this button stays on and leads straight to 2.
  if (part == "BetDown") return isReady && AllowedBet(_bet - 1) < _bet;
  if (part == "BetUp") return isReady && AllowedBet(_bet + 1) > _bet;
  if (part == "Rules") return !_isAutoPlaying;  // or "Stop" would only close them
  // Parts without a rule of their own count as enabled, even "Auto", for which Press checks the
  // account itself.
  return part != "Spin" || isReady;
}

std::vector<Part> SlotGame::Parts() const {
  std::vector<Part> parts;
  const auto add = [&](const PartLayout& each) {
    // Turns shares into screen pixels: in a game 1000 wide that starts at 100, a share of 0.2 lies
    // at 300.
    const Area place{_area.X + each.Place.X * _area.Width, _area.Y + each.Place.Y * _area.Height,
                     each.Place.Width * _area.Width, each.Place.Height * _area.Height};
    parts.push_back({std::string(each.Name), each.Type, place, TextOf(each.Name), IsEnabled(each.Name)});
  };
  // A square game gets the portrait layout.
  if (_area.Width > _area.Height) {
    std::ranges::for_each(kLandscape, add);
  } else {
    std::ranges::for_each(kPortrait, add);
  }
  return parts;
}

std::string SlotGame::ButtonAt(double x, double y) const {
  const std::vector<Part> parts = Parts();
  const auto found =
      std::ranges::find_if(parts, [&](const Part& each) { return each.CanBeTapped() && each.Place.Contains(x, y); });
  return found == parts.end() ? "" : found->Name;
}

bool SlotGame::Draw(const Surface& surface, const SlotPicture::Scale& scale) {
  const View view{Parts(), _winners, _framesSinceWin, _areRulesShown};
  // Sums up what the parts show, so that one comparison with the last picture finds a changed
  // text, button state or rules page.
  std::string said(1, _areRulesShown ? 'r' : ' ');
  for (const Part& each : view.Parts) said += each.Text + (each.IsEnabled ? '+' : '-');
  // Turning reels and the pulse after a win do not show in the texts, so they force a new picture.
  const bool isMoving = _reels.AreSpinning() || (_win > 0 && _framesSinceWin < kPulseFrames);
  if (_drawn == said && _drawnOn == surface && !isMoving) return false;
  _drawn = std::move(said);
  _drawnOn = surface;
  if (!_picture) _picture.emplace(_look, _area);
  _picture->Draw(surface, scale, view, _reels);
  return true;
}

}  // namespace host_extension
