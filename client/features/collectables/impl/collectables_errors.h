#pragma once

#include <exception>

#include "client/core/network/api_exception.h"

namespace qs::collectables {

// The backend's reasons why there are no cards.
struct CollectablesErrorCodes {
  static constexpr int FeatureDisabled = 701;
  static constexpr int NoActiveSeason = 702;
  static constexpr int AlbumNotFound = 703;
};

// Returns 0 if the backend has not refused the request.
int RefusalOf(const std::exception_ptr& failure);

// Logs a refusal of the backend. Returns whether it means that there are no cards now.
bool LogCollectablesError(const std::exception_ptr& failure);

}  // namespace qs::collectables
