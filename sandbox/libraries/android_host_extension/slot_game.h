#pragma once

#include <boost/json.hpp>
#include <cstdint>
#include <deque>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "sandbox/libraries/android_host_extension/reels.h"
#include "sandbox/libraries/android_host_extension/slot_picture.h"

namespace host_extension {

class EventThread;

// What the application tells the engine before it creates a game.
struct Account {
  std::int64_t Balance = 0;
  bool IsEnabled = true;
};

// One slot game. Its time passes with the frames that it draws.
class SlotGame {
 public:
  // `configuration` is the parameter of the call "createGame". Reports whether the game has loaded.
  SlotGame(Account& account, EventThread& events, const boost::json::object& configuration);

  // `value` is the whole parameter of the call.
  void Handle(std::string_view call, const boost::json::value& value);
  // Does a frame's work.
  void Advance();
  // Returns false, and leaves the surface as it is, if nothing has changed.
  bool Draw(const Surface& surface, const SlotPicture::Scale& scale);
  // In screen pixels, from back to front.
  std::vector<Part> Parts() const;

 private:
  static constexpr int kDoubleTapFrames = 18;

  struct Round {
    std::int64_t Token = 0;
    std::int64_t Wager = 0;
    std::int64_t Win = 0;
    std::string Symbols;
    std::string Winners;
    std::optional<std::int64_t> Balance;  // after the bet, unless the round is recovered
  };
  struct Result {
    std::string Symbols;
    std::string Winners;
    std::int64_t Pays = 0;  // how many times the bet
  };
  // What the call "trigger" asks the next round to bring.
  enum class Feature { None, Jackpot, Bonus, FatalError };
  struct Step {
    double Frames;
    std::function<void()> Do;
  };

  void ReadArchives(const boost::json::object& configuration);
  void Recover(bool mayResume);
  void Press(std::string_view button);
  void SelectBet(std::int64_t level);
  std::int64_t AllowedBet(std::int64_t level) const;
  void Spin();
  void PlayRound(Round round, Feature feature);
  void FinishRound();
  void OfferJackpot();
  void ShowJackpot(const boost::json::array& win);
  void After(double frames, std::function<void()> action) { _script.push_back({frames, std::move(action)}); }

  void Send(const char* eventName, const boost::json::object& payload) const;
  void SendRecoveryStatus(int status) const;
  void SendSigned(const char* eventName, boost::json::object payload) const;
  std::int64_t TotalBet() const { return _totalBets[static_cast<std::size_t>(_bet)]; }
  std::string TextOf(std::string_view part) const;
  bool IsEnabled(std::string_view part) const;
  std::int64_t CountedWin() const;
  // Empty if there is none.
  std::string ButtonAt(double x, double y) const;

  Account& _account;
  EventThread& _events;

  std::string _title;
  Look _look;
  std::vector<Result> _results;  // of the rounds, over and over
  std::string _session;
  std::string _recoveryFile;
  Area _area;  // in screen pixels
  std::vector<std::int64_t> _totalBets;
  std::int64_t _bet = 0, _lowestBet = 0, _highestBet = 0;

  std::int64_t _nextToken = 0;
  std::int64_t _roundsPlayed = 0;  // in all sessions
  std::optional<Round> _round;     // until the application clears the recovery data
  std::deque<Step> _script;        // the rest of the round
  Feature _nextFeature = Feature::None;
  std::optional<std::string> _pressed;

  bool _isPaused = false;
  bool _isAutoPlaying = false;
  int _framesSinceToggle = kDoubleTapFrames + 1;  // since the last tap on "Auto" or "Rules"
  bool _areRulesShown = false;
  double _speed = 1;
  Reels _reels;
  std::int64_t _win = 0;  // of the last round
  std::string _winners;
  double _framesSinceWin = 0;
  std::string _message;
  boost::json::array _jackpots;

  std::optional<SlotPicture> _picture;  // absent until somebody sees the game
  Surface _drawnOn;
  std::string _drawn;  // what the parts said then
};

}  // namespace host_extension
