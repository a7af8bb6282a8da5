#pragma once

#include <cstdint>
#include <string>

#include "base/time.h"
#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// Every third round with a high enough bet wins a prize: first Zarnel, then orbs, and so on. The settings that the
// client shows in its tooltip say the same. A client without the flag "feature_s2w_nextgen" never asks for them, and
// then wins only the orbs: it cannot show the Zarnel.
class SpinToWin final : public Feature {
 public:
  explicit SpinToWin(Backend& backend);

  void CountRound(std::int64_t wager, DateTime begun = DateTime::UtcNow());

 private:
  void GrantPrize(std::int64_t wager, DateTime begun);
  Json DrawOrb(const std::string& assetId);

  const Json _orbs = _backend.File("data/orbs.json");
  int _drawn = 0;
  bool _canShowZarnel = false;
  int _rounds = 0;
  int _prizes = 0;
};

}  // namespace qs::sandbox
