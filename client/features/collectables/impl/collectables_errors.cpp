/*
 * Picks the backend's refusals out of caught exceptions: anything that is not an ApiException
 * gives 0 or false and is not logged here.
 */
#include "client/features/collectables/impl/collectables_errors.h"

#include "base/log/log.h"
#include "client/core/network/api_exception.h"
#include "client/features/collectables/service/collectables_exceptions.h"

namespace qs::collectables {

using network::ApiException;

int RefusalOf(const std::exception_ptr& failure) {
  const auto* refusal = As<ApiException>(failure);
  return refusal ? refusal->ErrorCode : 0;
}

bool LogCollectablesError(const std::exception_ptr& failure) {
  const auto* refusal = As<ApiException>(failure);
  if (!refusal) return false;
  Log::Warn(nullptr, "Collectables Error received. Code: {0}, Message: {1}", refusal->ErrorCode, refusal->Message());
  // Both ends count, so this relies on every code from FeatureDisabled to AlbumNotFound meaning
  // that there are no cards.
  return refusal->ErrorCode >= ServerErrorCodes::FeatureDisabled &&
         refusal->ErrorCode <= ServerErrorCodes::AlbumNotFound;
}

}  // namespace qs::collectables
