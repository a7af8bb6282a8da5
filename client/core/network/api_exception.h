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
  // Whether the response to an earlier attempt of this request was lost. The backend may then have done it already.
  bool IsOfRepeatedRequest = false;
};

}  // namespace qs::network
