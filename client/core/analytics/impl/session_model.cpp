/*
 * Counts this process as one session on the first call to SessionCount and stores the new count at
 * once, so a stored 5 becomes 6 and later calls return the cached 6.
 */
#include "client/core/analytics/impl/session_model.h"

#include "client/core/app/persistent_store_model.h"
#include "client/core/device/application_context.h"

namespace qs::analytics {
namespace {

constexpr const char* kStoreKey = "session_count";

}  // namespace

std::int64_t SessionModel::SessionCount() {
  if (_sessionCount <= 0) Store(CountThisSession());
  return _sessionCount;
}

std::int64_t SessionModel::CountThisSession() {
  std::int64_t previous = 0;
  // A missing key falls through to the first count.
  if (_persistentStore.GetValueWithKey(kStoreKey, previous)) return previous + 1;
  // A player who already has an account played before sessions were counted.
  return _applicationContext.ApiToken().value_or("").empty() ? 1 : 2;
}

void SessionModel::Store(std::int64_t count) {
  _sessionCount = count;
  _persistentStore.AddOrUpdateKeyAndValue(kStoreKey, count);
}

}  // namespace qs::analytics
