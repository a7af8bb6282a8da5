#pragma once

#include <memory>
#include <string>

#include "base/object.h"
#include "client/features/slots/player/slot_game_logger.h"

namespace qs::native_slots {

class ITolvarEvents;
struct PersistentDataPayload;
struct RoundEndedPayload;

// Saves the texts that the engine wants to keep until the game is opened again. The loader gives them back to it.
class PersistentDataHandler final : public Object {
 public:
  PersistentDataHandler(ITolvarEvents& events, std::string gameFile, std::string globalFile,
                        std::shared_ptr<slots::SlotGameLogger> logger);

  void Dispose() { Retire(); }

 private:
  void OnRoundEnded(const RoundEndedPayload* round);
  void Save(const PersistentDataPayload& data, const std::string& file) const;

  const std::string _gameFile;
  const std::string _globalFile;
  const std::shared_ptr<slots::SlotGameLogger> _logger;
};

}  // namespace qs::native_slots
