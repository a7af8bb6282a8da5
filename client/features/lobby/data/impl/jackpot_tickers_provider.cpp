/*
 * Downloads the fixed jackpot tickers as text, turns each line into an entry keyed by sprite sheet
 * name, and answers lookups from those entries. A load drops the cached file unless everything but
 * blank lines at its end could be read.
 */
#include "client/features/lobby/data/impl/jackpot_tickers_provider.h"

#include <algorithm>

#include "base/log/log.h"
#include "base/parse_number.h"
#include "base/text.h"
#include "client/core/localisation/localisation_assets_model.h"

namespace qs::lobby {
namespace {

constexpr const char* kFixedJackpotTickersAssetName = "Resources/jackpottickers";
constexpr char kJackpotValueSeparator = '-';

bool IsBlankLine(const std::string& line) { return Trim(line).empty(); }

}  // namespace

Task<> JackpotTickersProvider::LoadFixedJackpotTickers() {
  _getAssetCancellation = {};
  const std::string text =
      co_await _localisationAssets.GetAsset(kFixedJackpotTickersAssetName, _getAssetCancellation.Token());
  bool isIntact = false;
  try {
    const std::vector<std::string> lines = Split(text, '\n');
    const std::size_t read = ReadTickers(lines);
    // Blank lines at the end do not condemn the file. With two good lines and a blank one, read is
    // 2 of 3, so the file stays cached but no event is raised.
    isIntact = read > 0 && std::all_of(lines.begin() + read, lines.end(), IsBlankLine);
    if (read == lines.size()) AvailableJackpotTickersUpdated();
  } catch (const std::exception&) {
    Log::Warn(this, "Unable to parse jackpot tickers data from lobby components");
  }
  // The file has no checksum, so the cache would keep a corrupt one for good.
  if (!isIntact) _localisationAssets.DeleteCachedAsset();
}

std::size_t JackpotTickersProvider::ReadTickers(const std::vector<std::string>& lines) {
  std::size_t read = 0;
  for (const std::string& line : lines) {
    const std::size_t nameEnd = line.find(',');
    if (nameEnd == std::string::npos) break;
    const std::size_t typesEnd = line.find(',', nameEnd + 1);
    if (typesEnd == std::string::npos) break;

    GameTileFixedJackpotTickers tickers{
        Split(line.substr(nameEnd + 1, typesEnd - nameEnd - 1), kJackpotValueSeparator)};
    for (const std::string& each : Split(line.substr(typesEnd + 1), kJackpotValueSeparator)) {
      tickers.GameTileJackpotTickerValues.push_back(ParseNumber<std::int64_t>(each));
    }
    // Stored only once the whole line has been parsed, so a bad number leaves no half-filled
    // entry. Entries from the lines before it stay.
    _tickers[line.substr(0, nameEnd)] = std::move(tickers);
    ++read;
  }
  return read;
}

// The pointer outlives later loads, because no entry is erased and the map does not move its
// elements. A later load can still change the tickers behind it.
const GameTileFixedJackpotTickers* JackpotTickersProvider::TryGetConfiguredJackpotTickersForGame(
    const std::string& spriteSheetName) const {
  const auto found = _tickers.find(spriteSheetName);
  return found == _tickers.end() ? nullptr : &found->second;
}

}  // namespace qs::lobby
