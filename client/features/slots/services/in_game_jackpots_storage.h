#pragma once

namespace qs::slots {

// Chooses the game whose jackpots IInGameJackpotsStorageReader returns.
class IInGameJackpotsStorage {
 public:
  virtual ~IInGameJackpotsStorage() = default;

  // -1 means no game.
  virtual void SetGameId(int gameId) = 0;
};

}  // namespace qs::slots
