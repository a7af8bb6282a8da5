/*
 * Numbers method infos from one running counter as they are constructed from their names.
 */
#include "client/core/monitoring/new_relic_interactions.h"

#include <cstdint>
#include <utility>

namespace qs::monitoring {

NewRelicMethodInfo::NewRelicMethodInfo(std::string methodName, std::string className)
    : MethodName(std::move(methodName)), ClassName(std::move(className)) {
  // Shared by all instances: the first gets "0", the next "1". A copy keeps the hash of its
  // original.
  static std::uint64_t made = 0;
  Hash = std::to_string(made++);
}

}  // namespace qs::monitoring
