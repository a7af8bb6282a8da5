/*
 * Serves the games whose engine decides its own rounds, and keeps the account of these rounds. The
 * archives that the engine needs are offered as downloads from the start, and Open names them to
 * the client together with the token for the next round. A round goes through Place, which takes
 * the bet, and Settle, which adds the win and reports it to Missions; process_spin does both in
 * one request. The list of rounds, in the order of their tokens, lets both steps recognise a
 * repeated request and lets Open find a round that was not settled.
 */
#include "sandbox/backend/native_rounds.h"

#include <algorithm>

#include "base/exception.h"
#include "client/core/network/meridial_error.h"
#include "engine/device/hashes.h"
#include "sandbox/backend/allocated_items.h"
#include "sandbox/backend/downloads.h"
#include "sandbox/backend/game_sessions.h"
#include "sandbox/backend/games.h"
#include "sandbox/backend/missions.h"
#include "sandbox/backend/reels.h"
#include "sandbox/backend/seasons.h"

namespace qs::sandbox {
namespace {

constexpr double kReelSeconds = 3;  // the client sends a round when they have stopped
constexpr const char* kSharedArchive = "native_games/SharedReels.zip";

// What the engine needs to decide its rounds.
std::string ReelsFile() {
  JsonArray results, pays;
  for (const ReelsResult& each : AllResults()) {
    results.push_back(JsonObject{{"symbols", each.Symbols}, {"winners", each.Winners}, {"pays", each.Pays}});
  }
  for (const auto& each : kPays) pays.push_back(JsonArray(each.begin(), each.end()));
  return Json(JsonObject{{"results", results}, {"pays", pays}}).ToString();
}

std::string GameFile(const Game& game) {
  const Color color = game.Shade(1);
  return Json(JsonObject{{"title", game.Name}, {"number", game.Id}, {"color", JsonArray{color.R, color.G, color.B}}})
      .ToString();
}

// The engine signs all other members, in their order and with their digits.
void CheckSignature(const Json& event) {
  JsonObject members = event.Members();
  const std::string signature = members["signature"].Or("");
  // The signature cannot cover itself. What remains must print exactly as the engine printed it,
  // so a change to the order or the number format of Json would make this throw.
  members.erase("signature");
  const std::string signedText = Json(members).ToString();
  if (signature != std::to_string(HashName(signedText))) throw InvalidOperationException("Not signed: " + signedText);
}

ScriptedAnswer TooFewCoins() { return Refusal(network::MeridialError::InsufficientBalance, "The balance is too low"); }

const FeatureOf<NativeRounds> kNativeRounds;

}  // namespace

NativeRounds::NativeRounds(Backend& backend) : Feature(backend) {
  auto& downloads = backend.Get<Downloads>();
  downloads.Offer(kSharedArchive, [] { return PackFiles({{"GAMES/reels.json", ReelsFile()}}); });
  for (const Game& each : AllGames()) {
    if (!each.IsNative()) continue;
    // Holds a reference to the game, not a copy, so the game must live as long as its archive is
    // offered.
    downloads.Offer(ArchiveOf(each), [&each] { return PackFiles({{"game.json", GameFile(each)}}); });
  }
  backend.AddTo("/init", [](const Request&) {
    return JsonObject{{"settings", JsonObject{{"tolvar", JsonObject{{"tolvar_recovery_log_enabled", true}}}}}};
  });

  backend.Route("POST /providers/tolvar/place_bet", [this](const Request& request) {
    const Json body = request.JsonBody();
    return Place(body, body["tolvar_params"]) ? Paid() : TooFewCoins();
  });
  backend.Route("POST /providers/tolvar/settle_bet", [this](const Request& request) {
    Settle(request.JsonBody()["tolvar_params"]);
    return Settled();
  });
  backend.Route("POST /providers/tolvar/process_spin", [this](const Request& request) {
    const Json body = request.JsonBody();
    // When the whole request is repeated, Place and Settle each recognise their part, and the
    // client gets a success without a second payment. With too few coins nothing is settled.
    if (!Place(body, body["place_bet_tolvar_params"])) return TooFewCoins();
    Settle(body["settle_bet_tolvar_params"]);
    return Settled();
  });
  // The round's result includes the feature's win.
  backend.Route("POST /providers/tolvar/feature_win", [this](const Request& request) {
    CheckSignature(request.JsonBody()["tolvar_params"]);
    return Paid();
  });
  backend.Route("POST /tolvar_recovery_logs", [this](const Request& request) {
    _recoveryLogs.push_back(request.Text("file"));
    return Success(JsonObject{{"id", _recoveryLogs.size()}, {"game_name", request.Text("internal_name")}});
  });
}

std::string NativeRounds::ArchiveOf(const Game& game) { return "native_games/" + game.InternalName() + ".zip"; }

JsonObject NativeRounds::Open(const Game& game) {
  // The engine must finish a round that was paid for. It drops any other, of which the backend knows nothing.
  const auto last = std::ranges::find(_rounds.rbegin(), _rounds.rend(), game.Id, &Round::GameId);
  // The search runs from the newest round, so older ones of the same game do not matter.
  const bool isUnfinished = last != _rounds.rend() && !last->IsSettled;
  // Tokens rise across all games, as Place demands: the first is 1, and after 7 comes 8.
  return {{"apply_recover", isUnfinished},
          {"recovery_retries", 3},
          {"token", _rounds.empty() ? 1 : _rounds.back().Token + 1},
          {"required_assets", JsonArray{Asset(ArchiveOf(game)), Asset(kSharedArchive)}}};
}

JsonObject NativeRounds::Asset(const std::string& archive) {
  auto& downloads = _backend.Get<Downloads>();
  return {{"url", downloads.Url(archive)}, {"file_signature", Hash128::Of(downloads.Bytes(archive)).ToString()}};
}

// The client repeats a request whose answer it has missed.
bool NativeRounds::Place(const Json& request, const Json& round) {
  CheckSignature(round);
  const int gameId = request["game_id"].As<int>();
  const auto token = round["token"].As<std::int64_t>();
  const auto wager = round["wager"].As<std::int64_t>();
  const auto known = std::ranges::find(_rounds, token, &Round::Token);
  // Token, game and wager must all agree. Then the bet is not taken again.
  if (known != _rounds.end() && known->GameId == gameId && known->Wager == wager) return true;  // sent again
  // Rounds are appended with rising tokens, so the last one holds the highest. After token 7,
  // another 7 with a different wager throws.
  if (!_rounds.empty() && token <= _rounds.back().Token) throw InvalidOperationException("The round came before");
  // A free spin is asked for only if the request wants one. If UseFreeSpin returns false, the bet
  // is paid as usual.
  const bool isFree = request["use_free_spin_items"] == true && _backend.Get<AllocatedItems>().UseFreeSpin(gameId);
  if (!isFree && !_backend.Get<GameSessions>().PayBet(gameId, wager)) return false;
  const DateTime begun = DateTime::UtcNow() - TimeSpan::FromSeconds(kReelSeconds);
  // Recorded only once the bet is covered, so a refused round leaves its token free for another
  // try.
  _rounds.push_back({.GameId = gameId, .Token = token, .Wager = wager, .Begun = begun});
  return true;
}

void NativeRounds::Settle(const Json& round) {
  CheckSignature(round);
  const auto placed = std::ranges::find(_rounds, round["token"].As<std::int64_t>(), &Round::Token);
  const auto win = round["win"].As<std::int64_t>();
  // A repetition with the same win changes nothing. With another win, or for a token that was not
  // placed, the next check throws.
  if (placed != _rounds.end() && placed->IsSettled && placed->Win == win) return;  // sent again
  if (placed == _rounds.end() || placed->IsSettled) throw InvalidOperationException("No such round is running");
  placed->Win = win;
  placed->IsSettled = true;
  _player.Add("coins", placed->Win);
  // The round counts as begun shortly before it was placed, not when it was settled, which may be
  // much later after a recovery.
  _backend.Get<Missions>().CountRound(placed->GameId, placed->Wager, placed->Win, placed->Begun);
}

ScriptedAnswer NativeRounds::Settled() const {
  return Success(JsonObject{{"user", _player.ToJson()}, {"season", _backend.Get<Seasons>().Current()}});
}

}  // namespace qs::sandbox
