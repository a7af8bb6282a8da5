/*
 * Plays the server side of the script games. The constructor offers the page, manifest and art of
 * the games that are not native, and adds the two calls that a game makes by itself. Open ties a
 * session to a game and must come first, since AddRoute turns away a request whose session is
 * unknown. Play then decides a round, takes the bet, pays the win and tells Missions later. The
 * sessions share one list of rounds, whose length gives the number of the next.
 */
#include "sandbox/backend/script_games.h"

#include "engine/device/hashes.h"
#include "engine/testing/packed.h"
#include "sandbox/backend/allocated_items.h"
#include "sandbox/backend/downloads.h"
#include "sandbox/backend/game_sessions.h"
#include "sandbox/backend/games.h"
#include "sandbox/backend/missions.h"
#include "sandbox/backend/script_game_art.h"

namespace qs::sandbox {
namespace {

constexpr const char* kServer = "{host}/script_games/";
constexpr const char* kSceneFile = "reels.tessaline";
constexpr float kSecondsOfReels = 2.3f;  // from the answer until the last one stands

struct Art {
  // 0 means that nothing is drawn yet, so no game may have that id.
  int GameId = 0;
  std::string SceneFile;
  std::string Archive;  // without folders, as the client unpacks it beside the other files
};

// Keeps the art of the last game, since a client asks for it several times.
const Art& ArtOf(const Game& game) {
  // The returned reference stays valid, but its contents change when another game is asked for.
  // Callers read or copy what they need before that.
  static Art art;
  if (art.GameId != game.Id) {
    const std::string file = DrawScriptGameArt(game);
    art = {game.Id, file, Packed({{kSceneFile, file}}, ".tgz")};
  }
  return art;
}

std::string Manifest(const Game& game) {
  const Art& art = ArtOf(game);
  // The size and compressedCrc describe the packed archive, and crc the scene file inside it. They
  // have to come from the same drawing.
  const JsonObject scene{{"file", kSceneFile},
                         {"size", art.Archive.size()},
                         {"compressedFile", "reels.tgz"},
                         {"crc", std::to_string(Crc32c(art.SceneFile))},
                         {"compressedCrc", std::to_string(Crc32c(art.Archive))}};
  const JsonArray viewport = game.IsPortrait() ? JsonArray{0, 0, 1050, 1680} : JsonArray{0, 0, 1680, 1050};
  const JsonObject platform{
      {"platform", "android"}, {"files", JsonArray{scene}}, {"info", JsonObject{{"viewport", viewport}}}};
  const JsonObject manifest{{"name", game.InternalName()}, {"version", "6.1"}, {"platforms", JsonArray{platform}}};
  return Json(JsonObject{{"manifest", manifest}}).ToString();
}

const FeatureOf<ScriptGames> kScriptGames;

}  // namespace

ScriptGames::ScriptGames(Backend& backend) : Feature(backend) {
  for (const Game& each : AllGames()) {
    if (!each.IsNative()) OfferFiles(each);
  }
  AddRoute("connect", [this](const Request&) { return Success(JsonObject{{"next_round", _rounds.size() + 1}}); });
  AddRoute("process_spin",
           [this](const Request& request) { return Play(_sessions.at(request.Text("session")), request.JsonBody()); });
}

std::string ScriptGames::FolderOf(const Game& game) { return "script_games/" + game.InternalName(); }

void ScriptGames::OfferFiles(const Game& game) {
  auto& downloads = _backend.Get<Downloads>();
  const std::string folder = FolderOf(game);
  // The sandbox's page runs no script. It plays the game by itself, and reads here what it looks like.
  const JsonObject look{{"title", game.Name}, {"portrait", game.IsPortrait()}};
  downloads.Offer(folder + "/frontend.js", Json(look).ToString());
  // The manifest and the archive are handed over as functions, which keep a reference to the game.
  // The entries of AllGames() must therefore outlive them.
  downloads.Offer(folder + "/resources/tessaline_manifest.json", [&game] { return Manifest(game); });
  downloads.Offer(folder + "/resources/android/reels.tgz", [&game] { return ArtOf(game).Archive; });
}

JsonObject ScriptGames::Open(const Game& game, const std::string& session) {
  _sessions[session] = game.Id;
  return {{"pellacor_url", _backend.Get<Downloads>().Url(FolderOf(game)) + "/frontend.js"},
          {"server_host", _backend.Host() + "/script_games"}};
}

void ScriptGames::AddRoute(const std::string& call, std::function<ScriptedAnswer(const Request&)> handle) {
  // The brackets join kServer and the call first, because two plain character pointers cannot be
  // added. The session check below lets the spin handler use _sessions.at without an exception.
  _backend.OpenRoute("POST " + (kServer + call), [this, handle = std::move(handle)](const Request& request) {
    if (!IsReachable) return ScriptedAnswer{.Fault = Mishap::Drop};
    return _sessions.contains(request.Text("session")) ? handle(request) : ScriptedAnswer{.Status = 403};
  });
}

// A game repeats a round whose answer it has missed.
ScriptedAnswer ScriptGames::Play(int gameId, const Json& spin) {
  const auto number = static_cast<std::size_t>(spin["round"].As<std::int64_t>());
  // Rounds count from 1. After three rounds, number 4 plays a new one, 3 repeats the stored answer
  // without a second bet or win, and 2 or 5 throws.
  if (number == _rounds.size() + 1) {
    const auto wager = spin["wager"].As<std::int64_t>();
    const bool isFree = spin["sponsored_spin"]["item_method_data"]["wager"] == wager &&
                        _backend.Get<AllocatedItems>().UseFreeSpin(gameId);
    // A refused bet returns before the round is stored, so the game can ask for the same number
    // again.
    if (!isFree && !_backend.Get<GameSessions>().PayBet(gameId, wager)) return {.Status = 402};
    const ReelsResult& result = ResultOfRound(_rounds.size());
    // A wager of 500 with Pays at 3 wins 1500.
    _rounds.push_back({wager, wager * result.Pays, result});
    // The coins arrive at once, so that the user in the answer already has them.
    _player.Add("coins", _rounds.back().Win);
    // The missions would otherwise tell what the player has won before he sees it.
    _backend.After(kSecondsOfReels, [this, gameId, wager, win = _rounds.back().Win, begun = DateTime::UtcNow()] {
      _backend.Get<Missions>().CountRound(gameId, wager, win, begun);
    });
  }
  if (number != _rounds.size()) throw InvalidOperationException("The game cannot play this round now");
  const Round& round = _rounds.back();
  return Success(JsonObject{{"wager", round.Wager},
                            {"win", round.Win},
                            {"symbols", round.Result.Symbols},
                            {"winners", round.Result.Winners},
                            {"user", _player.ToJson()}});
}

}  // namespace qs::sandbox
