#pragma once

namespace qs::zarnel {

// Remembers that the player has won the coin zappy, until the client asks for the coins.
class IZappyWinMetadataStore {
 public:
  virtual ~IZappyWinMetadataStore() = default;
  virtual void AddCoinZappyWinEntry() = 0;
  virtual void RemoveCoinZappyWinEntry() = 0;
  virtual bool HasCoinZappyWinEntry() = 0;
};

}  // namespace qs::zarnel
