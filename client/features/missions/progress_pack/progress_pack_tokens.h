#pragma once

#include <cstdint>
#include <vector>

#include "api/shared/forward.h"

namespace qs::missions {

struct Objective;

// The tokens that the objectives of a progress pack grant.
struct ProgressPackTokens {
  // The token's id as the trade actions refer to it. Returns 0 if it is not a number.
  static std::int64_t IdOf(const api::shared::IAllocatedItem& token);
  static std::vector<std::int64_t> IdsOf(const Objective& objective);
};

}  // namespace qs::missions
