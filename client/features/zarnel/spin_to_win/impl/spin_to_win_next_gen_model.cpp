#include "client/features/zarnel/spin_to_win/impl/spin_to_win_next_gen_model.h"

#include <algorithm>
#include <iterator>

#include "client/core/app/feature_flags.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/zarnel/spin_to_win/impl/spin_to_win_next_gen_service.h"
#include "client/features/zarnel/spin_to_win_next_gen_errors.h"

namespace qs::zarnel {

constexpr const char* kSpinToWinEventType = "spin_to_win";

bool SpinToWinNextGenModel::FeatureFlagEnabled() const {
  return _flags.IsFeatureEnabled(app::FeatureFlags::SpinToWinNextGen);
}

// Without an answer, the game opens all the same. It must not show the rewards of the game before.
Task<> SpinToWinNextGenModel::RequestToolTipSettings(int gameId, CancellationToken cancellation) {
  _tooltips.clear();
  const auto response = co_await _service.GetToolTipSettings(gameId, std::move(cancellation));
  if (response) {
    std::ranges::copy_if(response->EventSettingsTooltip, std::back_inserter(_tooltips),
                         [](const auto& each) { return each->EventType == kSpinToWinEventType; });
  }
  if (!_tooltips.empty()) co_return;
  _errors.ReportNewRelicHandledException(SpinToWinNextGenErrors::InvalidSpinToWinTooltipResponse(),
                                         errors::ErrorSeverity::Silent);
}

}  // namespace qs::zarnel
