#pragma once

namespace qs::zarnel {

// Remembers that the player has won the coin zappy, until its coins are paid.
class IZappyWinMetadataStore {
 public:
  virtual ~IZappyWinMetadataStore() = default;
  virtual void AddCoinZappyWinEntry() = 0;
  // The coins may have been paid: from now on, the win lasts as long as the player's items have its label.
  virtual void DoubtCoinZappyWinEntry() = 0;
  virtual void RemoveCoinZappyWinEntry() = 0;
  virtual bool HasCoinZappyWinEntry() = 0;
};

}  // namespace qs::zarnel
