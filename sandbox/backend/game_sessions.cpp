/*
 * Answers the loading of a game with its bets, a new session id and the part that belongs to the
 * kind of game, which the matching rounds or script feature opens. PayBet remembers the last bet
 * paid in each game, and the next Load of that game preselects it.
 */
#include "sandbox/backend/game_sessions.h"

#include "client/core/network/meridial_error.h"
#include "sandbox/backend/crash_game.h"
#include "sandbox/backend/games.h"
#include "sandbox/backend/native_rounds.h"
#include "sandbox/backend/script_games.h"

namespace qs::sandbox {
namespace {

constexpr int kBetLines = 20;
constexpr std::int64_t kFirstBet = 10'000;

const FeatureOf<GameSessions> kGameSessions;

}  // namespace

GameSessions::GameSessions(Backend& backend) : Feature(backend) {
  backend.Route("POST /games/load/{set_game_id}", [this](const Request& request) { return Load(request); });
}

bool GameSessions::PayBet(int gameId, std::int64_t bet) {
  if (!_player.Spend("coins", bet)) return false;
  // Stored only after the payment, so a bet the player could not afford is not preselected later.
  _bets[gameId] = bet;
  return true;
}

ScriptedAnswer GameSessions::Load(const Request& request) {
  // The request carries the set's id, while the bets are kept by the game's own id.
  const Game* game = FindGameBySetId(static_cast<int>(request.Number("set_game_id")));
  if (!game) return Refusal(network::MeridialError::GameRemoved, "No such game");
  JsonArray rungs;
  for (const std::int64_t bet : kBetLadder) {
    // A bet of 10,000 has the multiplier 500 on 20 lines. The division drops remainders, so the
    // ladder's bets should be multiples of 20.
    rungs.push_back(JsonObject{
        {"bet_enabled", true}, {"bet_value", bet}, {"bet_multiplier", bet / kBetLines}, {"scale_factor", kBetLines}});
  }
  const std::string session = "session-" + std::to_string(++_sessions);
  const auto bet = _bets.find(game->Id);
  JsonObject answer{{"game_id", game->Id},
                    {"set_game_id", game->SetGameId()},
                    {"game_session_id", session},
                    {"auto_bet_value", bet == _bets.end() ? kFirstBet : bet->second},
                    {"bet_levels", rungs},
                    {"requires_app_bottom_bar", game->Provider() == "pellacor"},
                    {"bet_restrictions", _backend.File("answers/games.json")["bet_restrictions"]}};
  // Compared by address, so the lookup must return the very object that CrashGame does, not a
  // copy.
  if (game == &CrashGame()) {
    answer["crashgame_provider"] = _backend.Get<CrashRounds>().Open();
    answer["metadata"] = CrashRounds::Metadata();
  } else if (game->IsNative()) {
    answer["tolvar_provider"] = _backend.Get<NativeRounds>().Open(*game);
  } else {
    answer["pellacor_provider"] = _backend.Get<ScriptGames>().Open(*game, session);
  }
  return Success(answer);
}

}  // namespace qs::sandbox
