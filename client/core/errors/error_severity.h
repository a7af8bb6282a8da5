#pragma once

namespace qs::errors {

// A silent error is monitored, and the player isn't told.
enum class ErrorSeverity { Critical, Major, Minor, Silent };

}  // namespace qs::errors
