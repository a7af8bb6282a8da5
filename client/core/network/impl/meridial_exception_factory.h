#pragma once

#include "base/object.h"
#include "client/core/network/exception_factory.h"

namespace qs::network {

// The main backend names its errors in two headers. One that has both becomes an ApiException.
class MeridialExceptionFactory final : public Object, public IExceptionFactory {
 public:
  static constexpr const char* ErrorCodeHeaderName = "OV_ERROR_CODE";
  static constexpr const char* ErrorMessageHeaderName = "OV_ERROR_MESSAGE";

  // A code that is no number throws FormatException, one that doesn't fit OverflowException.
  std::exception_ptr GetException(const std::string& methodName, std::exception_ptr failure,
                                  const api::IResponse* response) override;
};

}  // namespace qs::network
