/*
 * Links the code that chooses a game with the player that shows its jackpots. One side sets the id
 * through IInGameJackpotsStorage and the other reads through IInGameJackpotsStorageReader, with
 * the id as their shared state. The reader methods find no game until an id has been set.
 */
#pragma once

#include <memory>

#include "base/container.h"
#include "client/features/slots/player/in_game_jackpots_storage_reader.h"
#include "client/features/slots/services/in_game_jackpots_storage.h"

namespace qs::jackpots {
class IJackpotGame;
class IJackpotsModel;
}  // namespace qs::jackpots

namespace qs::slots {

class InGameJackpotsStorage final : public Object, public IInGameJackpotsStorage, public IInGameJackpotsStorageReader {
 public:
  using Interfaces = TypeList<IInGameJackpotsStorage, IInGameJackpotsStorageReader>;

  // Goes into the same list as the seconds left, so it counts seconds too.
  static constexpr std::int64_t SapJackpotsInterval = 3;

  // The current values, raised by each TryGetTiers that finds a game.
  Event<const std::vector<std::int64_t>&> JackpotValuesChanged;

  // Raises no event; a reader sees the new game when it next asks.
  void SetGameId(int gameId) override { _gameId = gameId; }

  Event<>& Updated() override;
  std::optional<InGameJackpotTiers> TryGetTiers(std::int64_t totalBet) override;
  std::optional<std::vector<std::string>> TryGetTiersTypeNames(std::int64_t totalBet) const override;
  bool AreJackpotsSame(std::int64_t previousBet, std::int64_t newBet) const override;

 private:
  static constexpr int kNoGame = -1;

  std::shared_ptr<jackpots::IJackpotGame> FindGame() const;

  jackpots::IJackpotsModel& _jackpots = Inject<jackpots::IJackpotsModel>();
  int _gameId = kNoGame;
};

}  // namespace qs::slots
