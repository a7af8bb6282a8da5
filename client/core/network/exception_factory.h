#pragma once

#include <exception>
#include <string>

#include "api/runtime/http_response.h"

namespace qs::network {

// Turns failures into those that a backend means by its answer.
class IExceptionFactory {
 public:
  virtual ~IExceptionFactory() = default;

  // What the caller sees instead, or the same failure. The method's name is its relative address; without an answer
  // there is no response.
  virtual std::exception_ptr GetException(const std::string& methodName, std::exception_ptr failure,
                                          const api::IResponse* response) = 0;
};

}  // namespace qs::network
