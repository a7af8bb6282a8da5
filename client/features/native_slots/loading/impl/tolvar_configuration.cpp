/*
 * Turns the configuration of a game into the JSON text that the engine reads. ToJson starts with a
 * block of members that are always written, then adds the sound, jackpot and bet members, some of
 * them only when they have a value. Floats go through NumberOf and lists through ArrayOf.
 */
#include "client/features/native_slots/loading/tolvar_configuration.h"

#include "base/json.h"
#include "base/json_writer.h"

namespace qs::native_slots {
namespace {

// Json takes a double, which would show the float 0.1 as 0.10000000149011612.
Json NumberOf(float value) {
  JsonWriter writer;
  // The writer gets the float itself and FromDigits takes over its digits, so the value does not
  // pass through a double.
  writer.Real(value);
  return Json::FromDigits(writer.Take());
}

template <class T>
JsonArray ArrayOf(const std::vector<T>& values) {
  return {values.begin(), values.end()};
}

}  // namespace

// The engine expects the members in this order.
std::string TolvarConfiguration::ToJson() const {
  // A missing session id still gets its member, with a default Json value, whereas the optional
  // members further down are left out altogether.
  JsonObject json{{"gameName", Name},
                  {"recoveryFileLocation", RecoveryPath},
                  {"locale", Locale},
                  {"persistentGlobalData", GlobalPersistentData},
                  {"persistentGameData", GamePersistentData},
                  {"deviceWidth", DeviceWidth},
                  {"deviceHeight", DeviceHeight},
                  {"start_in_turbo_mode", StartInTurboMode},
                  {"game_category", GameCategory},
                  {"paths", ArrayOf(AssetPaths)},
                  {"localServer", LocalServer},
                  {"optionalAssetsAvailable", OptionalAssetsAvailable},
                  {"gameWidth", NumberOf(GameCanvas.InternalRenderingRect.Width)},
                  {"gameHeight", NumberOf(GameCanvas.InternalRenderingRect.Height)},
                  {"gameX", NumberOf(GameCanvas.InternalRenderingRect.X)},
                  {"gameY", NumberOf(GameCanvas.InternalRenderingRect.Y)},
                  {"playerId", Session.PlayerId},
                  {"balance", Session.Balance},
                  {"sessionId", Session.SessionId ? Json(*Session.SessionId) : Json()},
                  {"initialRoundToken", Session.RoundToken},
                  {"clearRecoveryData", Session.ClearRecoveryData},
                  {"recoveryRetries", Session.RecoveryRetries}};
  // From here on members are added one by one, so moving a statement changes their order in the
  // text.
  if (!Session.MathVariant.empty()) json["variation"] = Session.MathVariant;
  json["muted"] = Sound.IsMuted;
  json["volume"] = NumberOf(Sound.Volume);
  // The levels and types need a jackpot, but the update interval is written either way, as 0
  // without one.
  if (Jackpot) {
    json["jackpotLevels"] = ArrayOf(Jackpot->JackpotLevels);
    json["jackpotTypes"] = ArrayOf(Jackpot->JackpotLevelTypes);
  }
  json["jackpotUpdateInterval"] = NumberOf(Jackpot ? Jackpot->JackpotUpdateInterval : 0);
  json["betIndex"] = Bet.BetLevelIndex;
  json["minBetLevel"] = Bet.MinBetLevel;
  json["maxBetLevel"] = Bet.MaxBetLevel;
  // An empty list is left out instead of being written as []. Multipliers 1, 2 and 5 without scale
  // factors give a bets member with three numbers and no scale_factors member.
  if (!Bet.BetMultipliers.empty()) json["bets"] = ArrayOf(Bet.BetMultipliers);
  if (!Bet.EnabledBetLevels.empty()) json["bets_enabled"] = ArrayOf(Bet.EnabledBetLevels);
  if (!Bet.ScaleFactors.empty()) json["scale_factors"] = ArrayOf(Bet.ScaleFactors);
  return Json(std::move(json)).ToString();
}

}  // namespace qs::native_slots
