#pragma once

#include "base/object.h"
#include "client/core/network/exception_factory.h"

namespace qs::network {

// The main backend reports errors in two headers. A response that has both becomes an ApiException.
class MeridialExceptionFactory final : public Object, public IExceptionFactory {
 public:
  static constexpr const char* ErrorCodeHeaderName = "OV_ERROR_CODE";
  static constexpr const char* ErrorMessageHeaderName = "OV_ERROR_MESSAGE";

  // Throws FormatException if the code is not a number, and OverflowException if it is out of range.
  std::exception_ptr GetException(const std::string& methodName, std::exception_ptr failure,
                                  const api::Response* response) override;
};

}  // namespace qs::network
