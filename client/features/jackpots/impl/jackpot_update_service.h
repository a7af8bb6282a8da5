/*
 * Runs the first jackpot poll, which callers share while it is under way, and a repeating poll for
 * one game or for all. Starting while the loop runs only changes the selection, which the loop
 * reads in its next round.
 */
#pragma once

#include <optional>

#include "base/completion_source.h"
#include "base/container.h"
#include "client/features/jackpots/jackpot_update_service.h"

namespace qs::jackpots {

class IJackpotService;
class IJackpotsModel;

class JackpotUpdateService final : public Object, public IJackpotUpdateService {
 public:
  Task<> Initialise(CancellationToken cancellation) override;
  void StartJackpotUpdatesForGame(int gameId) override { Start(gameId); }
  void StartJackpotUpdatesForAllGames() override { Start(std::nullopt); }
  void StopJackpotUpdates() override;

 private:
  Task<> RunInitialPoll(CancellationToken cancellation);
  void Start(std::optional<int> gameId);
  Task<> KeepPolling(CancellationToken cancellation);

  IJackpotService& _service = Inject<IJackpotService>();
  IJackpotsModel& _model = Inject<IJackpotsModel>();
  std::optional<CompletionSource<>> _initialPoll;
  // Has a value while polling is on; stopping empties it and cancels the loop.
  std::optional<CancellationSource> _polling;
  std::optional<int> _selectedGameId;  // all games if empty
};

}  // namespace qs::jackpots
