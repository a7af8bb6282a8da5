#pragma once

#include <memory>
#include <string>

#include "client/features/slots/player/slot_player.h"

namespace qs::slots {
class ISlotBetConfiguration;
}

namespace qs::native_slots {

class ITolvarEvents;
class ITolvarMethods;

// A native game's player, with what the loader needs to create the game.
class ITolvarPlayerContext : public slots::IUltimateSlotPlayer {
 public:
  virtual const std::shared_ptr<ITolvarMethods>& TolvarMethods() const = 0;
  virtual const std::shared_ptr<ITolvarEvents>& TolvarEvents() const = 0;
};

struct TolvarPlayerConfiguration {
  std::string PersistentGameDataFileName;    // a path
  std::string PersistentGlobalDataFileName;  // likewise
  int GameId = 0;
  Rectangle RenderRect;  // in screen pixels, from the top left corner
};

class ITolvarPlayerFactory {
 public:
  virtual ~ITolvarPlayerFactory() = default;
  virtual std::shared_ptr<ITolvarPlayerContext> Create(
      const TolvarPlayerConfiguration& configuration,
      std::shared_ptr<slots::ISlotBetConfiguration> betConfiguration) = 0;
};

}  // namespace qs::native_slots
