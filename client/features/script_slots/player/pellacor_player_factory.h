#pragma once

#include <memory>
#include <string>

#include "base/container.h"
#include "client/features/slots/player/slot_player.h"

namespace qs::script_rendering {
class IGameStatusManager;
}
namespace qs::slots {
class ISlotBetConfiguration;
class SlotBottomBar;
}  // namespace qs::slots

namespace qs::script_slots {

class IPellacorEvents;
class IPellacorMethods;

// A script game's player, with what the loader needs to create the game.
class IPellacorPlayerContext : public slots::IUltimateSlotPlayer {
 public:
  virtual const std::shared_ptr<IPellacorMethods>& PellacorMethods() const = 0;
  virtual const std::shared_ptr<IPellacorEvents>& PellacorEvents() const = 0;
  // Connects the client's bottom bar with the game's buttons. Only for a player that has a bottom bar.
  virtual void InitializeBottomBar(script_rendering::IGameStatusManager& buttons) = 0;
};

struct PellacorPlayerConfiguration {
  int GameId = 0;
  std::string GameSessionId;
  std::string GameCategory;
  Rectangle RenderRect;                                 // in screen pixels, from the top left corner
  std::shared_ptr<slots::SlotBottomBar> SlotBottomBar;  // null if the game draws its own
};

class PellacorPlayerFactory final : public Object {
 public:
  std::shared_ptr<IPellacorPlayerContext> CreatePlayer(const PellacorPlayerConfiguration& configuration,
                                                       std::shared_ptr<slots::ISlotBetConfiguration> betConfiguration);
  // The player of the open game, or null.
  std::shared_ptr<IPellacorPlayerContext> CurrentPlayer() const { return _current.lock(); }

 private:
  std::weak_ptr<IPellacorPlayerContext> _current;
  Container& _container = Inject<Container>();
};

}  // namespace qs::script_slots
