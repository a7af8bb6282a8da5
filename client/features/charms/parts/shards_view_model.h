#pragma once

#include <string>

namespace qs::charms {

// The payload of the shards screen. After a visit to the shop, the screen opens again without it.
struct ShardsViewModel {
  std::string SourceView;  // where the player came from
};

}  // namespace qs::charms
