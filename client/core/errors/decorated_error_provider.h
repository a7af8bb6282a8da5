#pragma once

#include <string>

#include "client/core/errors/error.h"

namespace qs::errors {

class IDecoratedErrorProvider {
 public:
  virtual ~IDecoratedErrorProvider() = default;

  // Returns a copy with a unique id, which links the player's popup to the monitoring record.
  virtual Error DecorateError(const Error& error, Action callback = nullptr, std::string stackTrace = {}) = 0;
};

}  // namespace qs::errors
