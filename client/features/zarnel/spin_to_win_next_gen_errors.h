#pragma once

#include "client/core/errors/error.h"

namespace qs::zarnel {

struct SpinToWinNextGenErrors {
  static constexpr errors::CataloguedError RequestSpinToWinTooltipSettingsApiException{
      "S2W_NEXTGEN_REQUEST_SPIN_TO_WIN_TOOLTIP_SETTINGS_API_EXCEPTION"};
};

}  // namespace qs::zarnel
