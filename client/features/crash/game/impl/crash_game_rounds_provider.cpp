/*
 * Holds the latest rounds of other players and announces each new set through RoundsUpdated. A set
 * comes from a backend push or is generated on the client, and both replace the previous one as a
 * whole. They end up in the same types, so listeners handle them alike.
 */
#include "client/features/crash/game/impl/crash_game_rounds_provider.h"

#include <algorithm>
#include <string>
#include <utility>

#include "api/crash_game/records.h"
#include "base/random_number_generator.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/network/data_router.h"
#include "client/core/network/push/push_event.h"

namespace qs::crash {
namespace {

using api::crash_game::ICrashGameProgressPush;

const network::push::PushEvent<ICrashGameProgressPush> kProgress(
    network::push::SupportedWebSocketEvents::CrashGameProgress);

}  // namespace

bool CrashGameRoundsProvider::IsPlayersFailSafeEnabled() const {
  return _flags.IsFeatureEnabled("feature_crash_game_players_failsafe");
}

void CrashGameRoundsProvider::SubscribeToRoundsData() {
  UnSubscribeToRoundsData();  // or each push would count twice
  _router.Subscribe<ICrashGameProgressPush>({this, &CrashGameRoundsProvider::UpdateCrashGameRounds});
}

void CrashGameRoundsProvider::UnSubscribeToRoundsData() {
  ClearRounds();
  _router.Unsubscribe<ICrashGameProgressPush>({this, &CrashGameRoundsProvider::UpdateCrashGameRounds});
}

void CrashGameRoundsProvider::UpdateCrashGameRounds(std::shared_ptr<ICrashGameProgressPush> push) {
  // An empty push keeps the rounds already held and announces nothing.
  if (push->Rounds.empty()) return;
  _rounds = RoundsOf(*push);
  RoundsUpdated(_rounds);
}

// Builds new rounds from the pushed records, in the same order, so that the game does not work on
// the records themselves.
CrashGameRounds RoundsOf(ICrashGameProgressPush& push) {
  CrashGameRounds rounds;
  for (const auto& pushed : push.Rounds) {
    const auto round = std::make_shared<CrashGameRound>(CrashGameRound{.Id = pushed->Id});
    for (const auto& player : pushed->Players) {
      round->Players.push_back(std::make_shared<CrashGameRoundPlayer>(
          CrashGameRoundPlayer{player->Name, player->Wager, player->Multiplier}));
    }
    rounds.push_back(round);
  }
  return rounds;
}

void CrashGameRoundsProvider::GenerateRoundsLocally(const std::vector<std::int64_t>& bets) {
  _rounds = GenerateRounds(bets);
  RoundsUpdated(_rounds);
}

CrashGameRounds GenerateRounds(const std::vector<std::int64_t>& bets) {
  constexpr int kRounds = 5, kNames = 15, kFewestPlayers = 5, kMorePlayersThanAny = 15;
  constexpr float kLowest = 1.1f, kHighest = 20.0f;
  // The upper bound for integers has to be exclusive, since draw(0, size) serves as an index
  // below. A round therefore has 5 to 14 players, and the 15 names are enough.
  const auto draw = [](auto from, auto to) { return RandomNumberGenerator::RandomNumber(from, to); };
  std::vector<std::string> names;
  // A name drawn twice is dropped and drawn again until there are 15 different ones.
  while (names.size() < kNames) {
    const std::string name = "Guest_" + std::to_string(draw(10'000'000, 99'999'999));
    if (std::ranges::find(names, name) == names.end()) names.push_back(name);
  }
  CrashGameRounds rounds;
  for (int id = 1; id <= kRounds; ++id) {
    const auto round = std::make_shared<CrashGameRound>(CrashGameRound{.Id = id});
    // Each round starts from all the names, so a guest can return in another round but not twice
    // in one.
    std::vector<std::string> left = names;
    for (int count = draw(kFewestPlayers, kMorePlayersThanAny); count > 0; --count) {
      const auto chosen = left.begin() + draw(0, static_cast<int>(left.size()));
      // The ladder must not be empty, or at() throws.
      const std::int64_t wager = bets.at(draw(0, static_cast<int>(bets.size())));
      round->Players.push_back(
          std::make_shared<CrashGameRoundPlayer>(CrashGameRoundPlayer{*chosen, wager, draw(kLowest, kHighest)}));
      // Only now, after the name has been copied, because erasing invalidates the iterator.
      left.erase(chosen);
    }
    rounds.push_back(round);
  }
  return rounds;
}

}  // namespace qs::crash
