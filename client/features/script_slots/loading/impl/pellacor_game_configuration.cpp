/*
 * Writes the start parameters of a game as one JSON text. Most members are always present, some
 * with fixed values, while optional ones are left out entirely when there is nothing to say. The
 * bet lists and the jackpot lists each come as a group or not at all.
 */
#include "client/features/script_slots/loading/pellacor_game_configuration.h"

#include "base/json.h"

namespace qs::script_slots {
namespace {

template <class T>
JsonArray ArrayOf(const std::vector<T>& values) {
  // Copies by iterator range, so the element type must be one that a JSON value can be built from.
  return {values.begin(), values.end()};
}

}  // namespace

// The game expects the members in this order.
std::string PellacorGameConfiguration::ToJson() const {
  JsonObject json{{"gameName", GameName},
                  {"locale", nullptr},
                  {"balance", Balance},
                  {"start_in_turbo_mode", StartInTurboMode},
                  {"game_category", GameCategory},
                  {"muted", IsMuted}};
  // An empty variant leaves the member out, so the game never sees an empty string here. The same
  // holds for service-url-override below.
  if (!MathVariant.empty()) json["variation"] = MathVariant;
  json["pellacor-url"] = PellacorUrl;
  json["game-id"] = GameId;
  json["game-session-id"] = GameSessionId;
  json["player-id"] = PlayerId;
  json["service-url"] = ServiceUrl;
  if (!WssServiceUrl.empty()) json["service-url-override"] = WssServiceUrl;
  json["client"] = "android";
  json["clearRecoveryData"] = false;
  json["enable-game-cache"] = true;
  json["clear-game-cache"] = false;
  json["player-cache-path"] = PlayerCachePath;
  json["game-cache-path"] = GameCachePath;
  json["camera-depth"] = CameraDepth;
  json["webkit-autorecovery"] = false;
  json["watchdog-timer"] = false;
  json["debug"] = false;
  json["pause"] = false;

  // The casts below cut off fractions and do not round: a width of 1079.6 is sent as 1079.
  const Rectangle& rect = GameCanvas.InternalRenderingRect;
  json["gameWidth"] = static_cast<int>(rect.Width);
  json["gameHeight"] = static_cast<int>(rect.Height);
  json["gameX"] = static_cast<int>(rect.X);
  json["gameY"] = static_cast<int>(rect.Y);

  json["betIndex"] = BetConfiguration.BetLevelIndex;
  // The multipliers decide for all three lists. The index above and the level limits below are
  // sent in any case.
  if (!BetConfiguration.BetMultipliers.empty()) {
    json["bets"] = ArrayOf(BetConfiguration.BetMultipliers);
    json["bets_enabled"] = ArrayOf(BetConfiguration.EnabledBetLevels);
    json["scale_factors"] = ArrayOf(BetConfiguration.ScaleFactors);
  }
  json["minBetLevel"] = BetConfiguration.MinBetLevel;
  json["maxBetLevel"] = BetConfiguration.MaxBetLevel;
  // Without a jackpot configuration none of these four members appears, not even as an empty
  // array.
  if (JackpotConfiguration) {
    json["jackpotTickingIntervals"] = ArrayOf(JackpotConfiguration->JackpotTickingIntervals);
    json["jackpotTickerLevels"] = ArrayOf(JackpotConfiguration->JackpotTickerLevels);
    json["jackpotLevels"] = ArrayOf(JackpotConfiguration->JackpotLevels);
    json["jackpotTypes"] = ArrayOf(JackpotConfiguration->JackpotLevelTypes);
  }
  return Json(std::move(json)).ToString();
}

}  // namespace qs::script_slots
