/*
 * Gives three failures around the tooltip's configuration and its request a constant each, built
 * at compile time from the string that identifies the error in the monitoring.
 */
#pragma once

#include "client/core/errors/error.h"

namespace qs::zarnel {

// Reported to the monitoring only.
struct SpinToWinNextGenErrors {
  static constexpr errors::CataloguedError BetConfigurationIsNullError{"S2W_NEXTGEN_BET_CONFIGURATION_IS_NULL"};
  static constexpr errors::CataloguedError InvalidSpinToWinTooltipResponse{
      "S2W_NEXTGEN_INVALID_SPIN_TO_WIN_TOOLTIP_RESPONSE"};
  static constexpr errors::CataloguedError RequestSpinToWinTooltipSettingsApiException{
      "S2W_NEXTGEN_REQUEST_SPIN_TO_WIN_TOOLTIP_SETTINGS_API_EXCEPTION"};
};

}  // namespace qs::zarnel
