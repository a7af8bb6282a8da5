#pragma once

#include <vector>

#include "client/features/slots/reels/reel_symbols.h"

namespace qs::slots {

// Lies over a reel and shows the win symbols that have landed on it. They stay until Clear.
class ReelRewardsView final : public Component {
 public:
  Setting<int> Count{"Count", 3};  // positions on the reel

  void ShowWinAdditively(const ReelWinResult& symbols, const SymbolViewDataProvider& provider);
  void Clear();
  Vector3 GetSlotLocalPosition(int index) const;

 private:
  float SlotHeight() const;

  std::vector<Handle<GameObject>> _instances;
};

}  // namespace qs::slots
