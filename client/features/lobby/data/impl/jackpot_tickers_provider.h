#pragma once

#include <cstdint>
#include <string>
#include <unordered_map>
#include <vector>

#include "base/cancellation.h"
#include "base/container.h"
#include "base/event.h"
#include "base/task.h"
#include "client/core/wiring/model.h"

namespace qs::localisation {
class ILocalisationAssetsModel;
}

namespace qs::lobby {

// The two lists may differ in length.
struct GameTileFixedJackpotTickers {
  std::vector<std::string> GameTileJackpotTickerTypes;
  std::vector<std::int64_t> GameTileJackpotTickerValues;
};

// Jackpot values that some tiles show although the backend has no such tiers. They come from a text file with one line
// for each game: "comet_harbour,Minor-Mini,50000-10000". A later load adds and replaces entries, but removes none.
class JackpotTickersProvider final : public Model {
 public:
  // Raised only if every line was read. A final line feed counts as a malformed line.
  Event<> AvailableJackpotTickersUpdated;

  // Cancels the running request.
  void Reset() override { _getAssetCancellation.Cancel(); }

  // Fails if the request fails, but not because of the file's content. A corrupt file is downloaded again next time.
  Task<> LoadFixedJackpotTickers();
  // Returns null if the game has no fixed tickers.
  const GameTileFixedJackpotTickers* TryGetConfiguredJackpotTickersForGame(const std::string& spriteSheetName) const;

 private:
  // Stops at the first line that lacks a field, and returns the number of lines before it. Throws for a bad number.
  std::size_t ReadTickers(const std::vector<std::string>& lines);

  localisation::ILocalisationAssetsModel& _localisationAssets = Inject<localisation::ILocalisationAssetsModel>();
  CancellationSource _getAssetCancellation;
  std::unordered_map<std::string, GameTileFixedJackpotTickers> _tickers;
};

}  // namespace qs::lobby
