#pragma once

#include <string>
#include <utility>

#include "base/exception.h"

namespace qs::network {

// An error reported by a backend, with one of the codes in MeridialError.
class ApiException : public ExceptionOf<ApiException> {
 public:
  ApiException(int errorCode, std::string message, std::string errorContent = {})
      : ExceptionOf(std::move(message)), ErrorCode(errorCode), ErrorContent(std::move(errorContent)) {}

  const int ErrorCode;
  const std::string ErrorContent;
};

}  // namespace qs::network
