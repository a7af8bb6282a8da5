#pragma once

namespace qs::errors {

struct ErrorCodes {
  static constexpr int MaintenanceModeResponseErrorCode = 30;  // while the client starts; see MeridialError for others
};

}  // namespace qs::errors
