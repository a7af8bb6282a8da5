#include "client/features/lobby/data/impl/jackpot_tickers_provider.h"

#include "base/log/log.h"
#include "base/parse_number.h"
#include "base/text.h"
#include "client/core/localisation/localisation_assets_model.h"

namespace qs::lobby {
namespace {

constexpr const char* kFixedJackpotTickersAssetName = "Resources/jackpottickers";
constexpr char kJackpotValueSeparator = '-';

}  // namespace

Task<> JackpotTickersProvider::LoadFixedJackpotTickers() {
  _getAssetCancellation = {};
  const std::string text =
      co_await _localisationAssets.GetAsset(kFixedJackpotTickersAssetName, _getAssetCancellation.Token());
  try {
    ReadTickers(text);
  } catch (const std::exception&) {
    Log::Warn(this, "Unable to parse jackpot tickers data from lobby components");
  }
}

void JackpotTickersProvider::ReadTickers(const std::string& text) {
  for (const std::string& line : Split(text, '\n')) {
    const std::size_t nameEnd = line.find(',');
    if (nameEnd == std::string::npos) return;
    const std::size_t typesEnd = line.find(',', nameEnd + 1);
    if (typesEnd == std::string::npos) return;

    GameTileFixedJackpotTickers tickers{
        Split(line.substr(nameEnd + 1, typesEnd - nameEnd - 1), kJackpotValueSeparator)};
    for (const std::string& each : Split(line.substr(typesEnd + 1), kJackpotValueSeparator)) {
      tickers.GameTileJackpotTickerValues.push_back(ParseNumber<std::int64_t>(each));
    }
    _tickers[line.substr(0, nameEnd)] = std::move(tickers);
  }
  AvailableJackpotTickersUpdated();
}

const GameTileFixedJackpotTickers* JackpotTickersProvider::TryGetConfiguredJackpotTickersForGame(
    const std::string& spriteSheetName) const {
  const auto found = _tickers.find(spriteSheetName);
  return found == _tickers.end() ? nullptr : &found->second;
}

}  // namespace qs::lobby
