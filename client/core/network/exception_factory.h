#pragma once

#include <exception>
#include <string>

#include "api/runtime/http_response.h"

namespace qs::network {

// Translates request failures into a backend's own errors, based on the response.
class IExceptionFactory {
 public:
  virtual ~IExceptionFactory() = default;

  // Returns the exception for the caller, which may be the original one. methodName is the relative URL; response is
  // null if none arrived.
  virtual std::exception_ptr GetException(const std::string& methodName, std::exception_ptr failure,
                                          const api::Response* response) = 0;
};

}  // namespace qs::network
