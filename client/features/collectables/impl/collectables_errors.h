#pragma once

#include <exception>

namespace qs::collectables {

// One of ServerErrorCodes. Returns 0 if the backend has not refused the request.
int RefusalOf(const std::exception_ptr& failure);

// Logs a refusal of the backend. Returns whether it means that there are no cards now.
bool LogCollectablesError(const std::exception_ptr& failure);

}  // namespace qs::collectables
