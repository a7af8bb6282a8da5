#pragma once

#include <string>

#include "client/core/errors/error.h"

namespace qs::errors {

class IDecoratedErrorProvider {
 public:
  virtual ~IDecoratedErrorProvider() = default;

  // A copy with an id of its own, under which the player's popup and the monitoring's record are found together.
  virtual Error DecorateError(const Error& error, Action callback = nullptr, std::string stackTrace = {}) = 0;
};

}  // namespace qs::errors
