#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <string>

#include "base/object.h"
#include "base/task.h"
#include "engine/testing/part.h"

namespace qs {
class Button;
class Engine;
}  // namespace qs

namespace qs::sandbox {

class Hand;
struct Game;

// Plays the running client as somebody would who sees only its screen. What the screen does not show in time throws a
// StageException.
class Guest final : public Object {
 public:
  explicit Guest(Engine& engine);

  Hand& GetHand() const { return *_hand; }

  // The words that can be read on the part, and the number in them. Without any, "" and 0.
  std::string Read(const Part& part) const;
  std::int64_t ReadNumber(const Part& part) const;
  // The counter in the top bar.
  std::int64_t Coins() const { return ReadNumber("TopBarView/MoneyBalanceText"); }

  // `what` completes the error "It did not happen: ".
  Task<> WaitUntil(std::function<bool()> condition, std::string what, Part::Place asked = Part::Place::current());
  // Until the coins have not changed for so long that no round can be running.
  Task<> WaitForCoins();

  // In the lobby. EnterLobby also leaves the popups that open there by themselves, unless `isDistracted` says that one
  // of them is wanted.
  bool IsInLobby() const;
  Task<> EnterLobby(std::function<bool()> isDistracted = [] { return false; });
  Task<> FindTile(Game game);
  Task<> ExpandTile(Game game);
  Task<> OpenExpandedGame();
  Task<> OpenGame(Game game);

  // In a game: what the bottom bar shows, be it the client's or the game's own.
  std::int64_t Bet() const { return ReadInBar("BetView/_betValue", "Bet"); }
  std::int64_t Win() const { return ReadInBar("SlotBottomBarView/_winMeter", "Win"); }
  // These do not wait for the end of the round.
  Task<> RaiseBet();
  Task<> Spin();
  Task<> StartAutoSpin();
  Task<> StopAutoSpin();
  Task<> GoHome();

  // The daily wheel opens by itself if a free spin is due, and can only be left after it. SpinDailyWheel returns once
  // the wheel has landed.
  bool IsAtDailyWheel() const;
  Task<> SpinDailyWheel();

  // From the lobby or a game into the shop. BuyCoins takes its first offer, or the first with this price, and returns
  // once a popup confirms the purchase.
  Task<> OpenShop();
  Task<> BuyCoins(std::string price = {});
  // From the lobby to the list of orbs. OpenOrb returns once the content can be collected.
  Task<> OpenOrbs();
  Task<> OpenOrb();
  // Collects what the popups hold, and closes them and the screens below. The coins may still be on their way then.
  Task<> ReturnToLobby();
  Task<> ReturnToGame();
  // The next button on the way back, and the one that takes what the player has paid for or won. Null if there is none.
  const char* FindWayOn() const;
  const char* FindPrize() const;
  // The first of the buttons that can be tapped, or null.
  const char* FindFirst(std::span<const char* const> buttons) const;
  // Back to the lobby from any screen, also by the back button, until no other popup opens there.
  Task<> LeaveScreen();

 private:
  bool IsInGame() const;
  bool HasBottomBar() const;
  // Returns null if no offer can be tapped.
  Button* FindOffer(const std::string& price = {}) const;
  std::int64_t ReadInBar(const char* ofClient, const char* ofGame) const;
  Task<> ReturnTo(std::function<bool()> isThere);
  // A button that the game draws itself.
  Task<> TapInGame(const std::string& button);

  Engine& _engine;
  const std::shared_ptr<Hand> _hand;
};

}  // namespace qs::sandbox
