#pragma once

namespace qs::errors {

// A silent error is sent to the monitoring but not shown to the player.
enum class ErrorSeverity { Critical, Major, Minor, Silent };

}  // namespace qs::errors
