#pragma once

#include <functional>
#include <memory>
#include <string>

#include "base/object.h"
#include "base/task.h"

namespace qs {
class Engine;
}

namespace qs::sandbox {

class FrameCosts;
class Guest;
struct Game;

// Goes through the lobby, a game of each kind, the shop and the largest screens, over and over. Tells how much memory
// the client uses, and notes what the frames cost meanwhile.
class Rounds final : public Object {
 public:
  using Say = std::function<void(const std::string&)>;

  Rounds(Engine& engine, FrameCosts& costs, Say say);

  Task<> Run(long count);

 private:
  Task<> ScrollTheLobby();
  Task<> PlayGame(Game game, std::string topic);
  Task<> StopAutoSpin();
  Task<> BuyCoins();
  struct Screen;
  Task<> Visit(const Screen& screen);
  void TellMemory(long round) const;

  FrameCosts& _costs;
  const Say _say;
  const std::shared_ptr<Guest> _guest;
};

}  // namespace qs::sandbox
