/*
 * Keeps the bets and crashes of a game whose rounds the client decides, and makes up the rounds of
 * other players. The constructor offers an encrypted multiplier table and a timed free game, then
 * registers the routes. Each POST passes through CheckSigned before it changes any state. Place
 * records a paid bet under its token and Settle looks it up there, so a bet has to be placed
 * before it can be settled. Settling pays the win and adds the crash to the history that both
 * crash_history routes return.
 */
#include "sandbox/backend/crash_game.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <utility>

#include "base/format.h"
#include "base/text.h"
#include "client/core/network/meridial_error.h"
#include "engine/device/base64.h"
#include "engine/device/ciphers.h"
#include "engine/device/hashes.h"
#include "sandbox/backend/allocated_items.h"
#include "sandbox/backend/asset_bundles.h"
#include "sandbox/backend/bonuses.h"
#include "sandbox/backend/game_sessions.h"
#include "sandbox/backend/games.h"
#include "sandbox/backend/missions.h"

namespace qs::sandbox {
namespace {

using network::MeridialError;

constexpr double kGrandMultiplier = 100;
constexpr std::size_t kRememberedCrashes = 10;
constexpr const char* kFreeGame = "crash_game_free_spin";
constexpr const char* kFreeGameBonus = "periodic_bonus";
constexpr int kFreeGameBet = 2;  // an index of the bet ladder

const FeatureOf<CrashRounds> kCrashRounds;

Json ClientConfiguration() { return ReadJsonFile("sandbox/content/streaming_assets/config.json"); }

std::string KeyIn(const Json& configuration, const char* name) { return FromBase64(configuration[name].Or("")); }

// One round in a hundred reaches the grand multiplier, and half of them crash before 2.
std::string MultiplierTable(double onlyMultiplier) {
  constexpr int kRows = 1000;
  JsonArray rows;
  for (int row = 0; row < kRows; ++row) {
    // The divisor stays above 0 because the last row is 999. Row 300 gives 1 / 0.7 = 1.428...,
    // which is cut to 1.42 below. Row 500 gives 2, and row 995 would give 200 but is capped at
    // 100.
    const double drawn = std::min(1 / (1 - row / static_cast<double>(kRows)), kGrandMultiplier);
    // A forced multiplier fills all rows, so it no longer matters which key is drawn.
    const double multiplier = onlyMultiplier > 0 ? onlyMultiplier : drawn;
    rows.push_back(JsonObject{{"Key", Json::FromDigits(Format("{0:0.000}", row / static_cast<double>(kRows)))},
                              {"Value", std::floor(multiplier * 100) / 100}});
  }
  return Json(JsonObject{{"Table", std::move(rows)}}).ToString();
}

// The map compares names byte by byte, so capitals come before small letters.
std::map<std::string, Json> Sorted(const Json& value) { return {value.Members().begin(), value.Members().end()}; }

// Names and values without separators, the names in alphabetical order.
std::string SignedTextOf(const Json& request) {
  // The signature covers the digits themselves, so narrowing to float matters: the digits of a
  // double could differ and the HMAC would no longer match.
  const auto write = [](const char* format, const Json& multiplier) {
    return Format(format, static_cast<float>(multiplier.As<double>()));
  };
  // For example, wager 2000, token 17 and multipliers {"game": 2} become
  // "multipliersgame2.0token17wager2000". Members of an object get at least one decimal, while
  // items of an array are written without a forced one.
  std::string text;
  for (const auto& [name, value] : Sorted(request)) {
    // The signature can't be part of the text that it signs.
    if (name == "signature") continue;
    text += name;
    for (const auto& [whose, multiplier] : Sorted(value)) text += whose + write("{0:0.0#######}", multiplier);
    for (const Json& each : value.Items()) text += write("{0}", each);
    if (value.IsText()) text += value.As<std::string>();
    if (value.IsNumber() || value.GetKind() == Json::Kind::Bool) text += value.ToString();
  }
  return text;
}

}  // namespace

CrashRounds::CrashRounds(Backend& backend)
    : Feature(backend), _signingKey(KeyIn(ClientConfiguration(), "crashGameSigningKey")) {
  OfferTable();
  OfferFreeGame();
  backend.AddTo("/init", [](const Request&) {
    const JsonObject flag{{"name", "feature_crash_game"}, {"value", "enabled"}};
    return JsonObject{{"settings", JsonObject{{"feature_flags", JsonArray{flag}}}}};
  });
  backend.Route("GET /providers/crash_game/crash_history", [this](const Request&) { return Success(History()); });
  backend.Route("POST /providers/crash_game/crash_history", [this](const Request& request) {
    for (const Json& each : CheckSigned(request)["user_multipliers"].Items()) AddCrash(each);
    return Success(History());
  });
  backend.Route("GET /providers/crash_game/progress", [this](const Request&) {
    if (HasOtherPlayers) PushOtherPlayers();
    return Success();
  });
  backend.Route("POST /providers/crash_game/place_bet", [this](const Request& request) {
    const int error = Place(CheckSigned(request));
    if (error != MeridialError::NoError) return Refusal(error, "The bet is not accepted");
    return Success(JsonObject{{"user", _player.ToJson()}});
  });
  backend.Route("POST /providers/crash_game/settle_bet", [this](const Request& request) {
    Settle(CheckSigned(request));
    return Success(JsonObject{{"user", _player.ToJson()}});
  });
}

// The token is the current time in seconds, so a later opening gets a higher one. This suits
// Place, which refuses a new token below that of the latest bet.
JsonObject CrashRounds::Open() {
  if (HasOtherPlayers) PushOtherPlayers();
  return {{"token", DateTime::UtcNow().ToUnixSeconds()}};
}

JsonArray CrashRounds::Metadata() {
  // The values travel as text with their type beside them. The maximum repeats kGrandMultiplier,
  // so the two have to change together.
  const auto item = [](const char* name, const char* type, const char* value) {
    return JsonObject{{"name", name}, {"value_type", type}, {"value", value}};
  };
  return {item("crashgame_min_multiplier", "float", "1.01"), item("crashgame_max_multiplier", "float", "100"),
          item("crashgame_countdown", "int", "5")};
}

void CrashRounds::OfferTable() {
  // The table is built inside the callback, so it follows OnlyMultiplier as it is at that call and
  // not as it was at construction.
  _backend.Get<AssetBundles>().OfferComponentFile("CrashGameMultiplierTable", "crash_game/multipliers.txt", [this] {
    const Json configuration = ClientConfiguration();
    return ToBase64(EncryptAes(MultiplierTable(OnlyMultiplier), KeyIn(configuration, "crashGameTableKey"),
                               KeyIn(configuration, "crashGameTableVector")));
  });
}

// One a day. The client collects it as soon as it is ready.
void CrashRounds::OfferFreeGame() {
  constexpr double kSecondsToFirst = 1200;
  auto& bonuses = _backend.Get<Bonuses>();
  bonuses.Offer(kFreeGameBonus, {{"id", 61}, {"subtype", kFreeGame}});
  bonuses.StartWait(kFreeGameBonus, kSecondsToFirst);
  // Collecting the bonus pays nothing directly. It adds an item under the name that Place later
  // looks for and removes, limited to the same bet index that Place checks.
  bonuses.PayWith(kFreeGameBonus, [this](const Json&) {
    _backend.Get<AllocatedItems>().Add(JsonObject{{"allocated_item_id", kFreeGame},
                                                  {"item_type", "free_spins"},
                                                  {"internal_name", kFreeGame},
                                                  {"game_id", CrashGame().Id},
                                                  {"max_bet_index", kFreeGameBet},
                                                  {"usage_type", "single_use"},
                                                  {"active", true},
                                                  {"expiration_type", "never"}});
    return JsonObject();
  });
}

Json CrashRounds::CheckSigned(const Request& request) const {
  const Json body = request.JsonBody();
  const std::string text = SignedTextOf(body);
  // The comparison is exact, down to the case of the hex digits. The exception carries the signed
  // text, so that it can be compared with what the client has signed.
  if (body["signature"] != ToHex(HmacSha256(_signingKey, text))) {
    throw InvalidOperationException("Not signed: " + text);
  }
  return body;
}

// The client repeats a request whose answer it has missed. The player may have bet again meanwhile.
int CrashRounds::Place(const Json& request) {
  const Bet bet{.Token = request["token"].As<std::int64_t>(),
                .Wager = request["wager"].As<std::int64_t>(),
                .IsFree = request["use_free_spin_items"].As<bool>()};
  // This has to come before the check of the order. After bets 10 and 12, a repeated 10 is
  // accepted without a second payment, whereas a new 11 is refused.
  if (std::ranges::count(_bets, bet.Token, &Bet::Token) > 0) return MeridialError::NoError;
  if (!_bets.empty() && bet.Token < _bets.back().Token) return MeridialError::ChangesCantBeApplied;
  if (bet.IsFree) {
    auto& items = _backend.Get<AllocatedItems>();
    if (!items.Has(kFreeGame)) throw InvalidOperationException("The player has no free game");
    // Both checks come before the removal, so a refused bet leaves the player his free game.
    if (bet.Wager != kBetLadder[kFreeGameBet]) throw InvalidOperationException("The free game is worth another bet");
    items.Remove(kFreeGame);
  } else if (!_backend.Get<GameSessions>().PayBet(CrashGame().Id, bet.Wager)) {
    return MeridialError::InsufficientBalance;
  }
  // A bet that could not be paid is not recorded, so its token can be tried again. Appending only
  // rising tokens keeps the highest one at the back.
  _bets.push_back(bet);
  return MeridialError::NoError;
}

void CrashRounds::Settle(const Json& request) {
  const auto bet = std::ranges::find(_bets, request["token"].As<std::int64_t>(), &Bet::Token);
  if (bet == _bets.end()) throw InvalidOperationException("No such bet was placed");
  // The bet is marked before anything is paid, so a repeated request adds neither coins, nor a
  // mission round, nor a crash.
  if (std::exchange(bet->IsSettled, true)) return;
  bet->Win = request["win"].As<std::int64_t>();
  _player.Add("coins", bet->Win);
  _backend.Get<Missions>().CountRound(CrashGame().Id, bet->Wager, bet->Win, bet->Placed);
  AddCrash(request["multipliers"]["game"]);
}

void CrashRounds::AddCrash(const Json& multiplier) {
  _crashes.push_back(JsonObject{{"value", multiplier}, {"timestamp", DateTime::UtcNow().ToIso()}});
  // Each call adds one crash, so removing one is enough to stay within the limit.
  if (_crashes.size() > kRememberedCrashes) _crashes.erase(_crashes.begin());
}

void CrashRounds::PushOtherPlayers() {
  constexpr int kRounds = 5;
  constexpr const char* kNames[] = {"Ada", "Bo",   "Cleo", "Dot",  "Enzo", "Fay",
                                    "Gus", "Hana", "Ivo",  "Juno", "Kit",  "Lou"};
  JsonArray rounds;
  for (int i = 0; i < kRounds; ++i) {
    // The number goes on from call to call: the first sends rounds 1 to 5, the next 6 to 10.
    const int round = ++_lastRound;
    JsonArray players;
    for (int place = 0; place < 5 + round % 4; ++place) {
      // Everything follows from the round and the place, so the players are the same on each run.
      // Round 1, place 0 has luck 7: Hana bets 8000 at 3.55. Steps of 5 through 12 names give the
      // 5 to 8 players of a round different names.
      const int luck = round * 7 + place * 5;
      players.push_back(JsonObject{{"name", kNames[luck % std::size(kNames)]},
                                   {"wager", 1000 * (1 + luck % 10)},
                                   {"multiplier", 1.1 + 0.35 * (luck % 16)}});
    }
    rounds.push_back(JsonObject{{"id", round}, {"players", std::move(players)}});
  }
  _backend.Publish(JsonObject{{"event", "crash_game_progress"}, {"game_id", CrashGame().Id}, {"rounds", rounds}});
}

}  // namespace qs::sandbox
