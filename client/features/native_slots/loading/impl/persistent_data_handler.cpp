/*
 * Writes the persistent data that the engine hands over at the end of a round. The constructor
 * subscribes to RoundEnded, and each payload can then carry game data, global data, both or
 * neither, which Save puts into separate files.
 */
#include "client/features/native_slots/loading/persistent_data_handler.h"

#include <utility>

#include "client/features/native_slots/bridge/tolvar_events.h"
#include "engine/files/files.h"
#include "engine/platform.h"

namespace qs::native_slots {

PersistentDataHandler::PersistentDataHandler(ITolvarEvents& events, std::string gameFile, std::string globalFile,
                                             std::shared_ptr<slots::SlotGameLogger> logger)
    : _gameFile(std::move(gameFile)), _globalFile(std::move(globalFile)), _logger(std::move(logger)) {
  events.RoundEnded += {this, &PersistentDataHandler::OnRoundEnded};
}

void PersistentDataHandler::OnRoundEnded(const RoundEndedPayload* round) {
  const RoundEndedPayload& data = Required(round);
  if (data.PersistentGameData) Save(*data.PersistentGameData, _gameFile);
  if (data.PersistentGlobalData) Save(*data.PersistentGlobalData, _globalFile);
}

void PersistentDataHandler::Save(const PersistentDataPayload& data, const std::string& file) const {
  // Data not marked as updated leaves the file as it is.
  if (!data.Updated) return;
  try {
    Platform::Get<IFiles>().Replace(file, data.PayloadData);
  } catch (const IoException& failure) {
    // Logging instead of rethrowing lets OnRoundEnded go on to the global file when writing the
    // game file has failed.
    _logger->LogFormat("PersistentData", slots::LogLevel::Error, "Error Saving PersistentData: {0}", failure.Message());
  }
}

}  // namespace qs::native_slots
