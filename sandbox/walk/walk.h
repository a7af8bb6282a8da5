#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

#include "base/object.h"
#include "base/task.h"
#include "engine/testing/part.h"

namespace qs {
class Engine;
}

namespace qs::sandbox {

class Guest;
struct Game;

// Walks the road of a new player by itself: from the daily wheel into a game of each kind, through the shop, to an orb,
// and into the large screens around the lobby. At each step it checks what the player would look at. Starts in the
// lobby; the first failure throws a StageException.
class Walk final : public Object {
 public:
  // Gets a short name for a file, and what happened at the step.
  using Tell = std::function<void(const std::string& name, const std::string& words)>;

  Walk(Engine& engine, std::function<std::int64_t()> backendCoins, Tell tell);

  Task<> Run();

 private:
  struct Round {
    std::int64_t Bet = 0;
    std::int64_t Win = 0;
  };

  Task<> SpinDailyWheel();
  Task<> PlayGame(Game game, std::string kind);
  Task<Round> PlayRound();
  Task<> PlayUntilAWin();
  Task<> PlayByItself();
  Task<> BuyCoins();
  Task<> OpenOrb();
  Task<> VisitScreens();

  Task<> Pass(std::string name, std::string words);
  void Expect(bool isTrue, const std::string& what, Part::Place asked = Part::Place::current()) const;
  void ExpectBackendsCoins(Part::Place asked = Part::Place::current()) const;

  const std::function<std::int64_t()> _backendCoins;
  const Tell _tell;
  const std::shared_ptr<Guest> _guest;
};

}  // namespace qs::sandbox
