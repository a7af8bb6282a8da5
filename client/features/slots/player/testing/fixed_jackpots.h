#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "client/features/slots/player/in_game_jackpots_storage_reader.h"

namespace qs::slots {

// A game with two jackpot tiers. The first one depends on the bet.
struct FixedJackpots final : Object, IInGameJackpotsStorageReader {
  Event<>& Updated() override { return _updated; }
  std::optional<InGameJackpotTiers> TryGetTiers(std::int64_t totalBet) override {
    return InGameJackpotTiers{{totalBet * 10, 7}, {1, 2}, {3, 3}};
  }
  std::optional<std::vector<std::string>> TryGetTiersTypeNames(std::int64_t) const override { return {{"SAP", "WAP"}}; }
  bool AreJackpotsSame(std::int64_t, std::int64_t) const override { return true; }

 private:
  Event<> _updated;
};

}  // namespace qs::slots
