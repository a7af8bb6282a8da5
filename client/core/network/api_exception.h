#pragma once

#include <string>
#include <utility>

#include "base/exception.h"

namespace qs::network {

// What a backend says went wrong, by one of the numbers in MeridialError.
class ApiException : public ExceptionOf<ApiException> {
 public:
  ApiException(int errorCode, std::string message, std::string errorContent = {})
      : ExceptionOf(std::move(message)), ErrorCode(errorCode), ErrorContent(std::move(errorContent)) {}

  const int ErrorCode;
  const std::string ErrorContent;
};

}  // namespace qs::network
