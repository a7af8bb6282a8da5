#pragma once

#include <cstdint>
#include <set>

#include "client/core/wiring/model.h"

namespace qs::rewards {

// The rewards that are being collected. A popup may close and open again before the response arrives, and must not
// collect and show them a second time.
struct RunningCollects final : Model {
  void Reset() override { Ids.clear(); }

  std::set<std::int64_t> Ids;
};

}  // namespace qs::rewards
