#pragma once

#include <memory>
#include <string>

#include "api/jackpots/forward.h"
#include "base/cancellation.h"
#include "base/task.h"
#include "client/features/jackpots/jackpot_win.h"

namespace qs::jackpots {

// Talks to the jackpot backend and fills IJackpotsModel. An operation on a game that the model does not know fails with
// ArgumentException.
class IJackpotService {
 public:
  virtual ~IJackpotService() = default;

  // Clears the model and loads the catalogue. Does not wait for the push channels, which are subscribed afterwards.
  virtual Task<> Initialise(CancellationToken cancellation = {}) = 0;
  // Polls the values of all games, or of one.
  virtual Task<> UpdateStatuses(CancellationToken cancellation = {}) = 0;
  virtual Task<> UpdateStatuses(int gameId, CancellationToken cancellation = {}) = 0;
  // Reports a win of the native slot engine. `payload` is the engine's JSON object, which is passed on unchanged.
  virtual Task<JackpotWinList> TolvarTriggerJackpotWin(std::string userId, int gameId, std::string payload,
                                                       CancellationToken cancellation = {}) = 0;
  // The caller publishes the player record of the result, which is absent if the win was collected before. After a
  // failure the model still holds the win.
  virtual Task<std::shared_ptr<api::jackpots::IJackpotWinCollectedData>> CollectJackpot(
      int uncollectedWinId, CancellationToken cancellation = {}) = 0;
  // Clears the model and ignores push events until the next Initialise.
  virtual void Dispose() = 0;
};

}  // namespace qs::jackpots
