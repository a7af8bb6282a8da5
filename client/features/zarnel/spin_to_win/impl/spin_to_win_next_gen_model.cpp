#include "client/features/zarnel/spin_to_win/impl/spin_to_win_next_gen_model.h"

#include <algorithm>
#include <iterator>

#include "api/shared/records.h"
#include "client/core/app/catch_up.h"
#include "client/core/app/feature_flags.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/network/data_router.h"
#include "client/features/zarnel/spin_to_win/impl/spin_to_win_next_gen_service.h"
#include "client/features/zarnel/spin_to_win_next_gen_errors.h"
#include "client/features/zarnel/spin_to_win_source.h"

namespace qs::zarnel {

using api::shared::IEventActionTriggered;

constexpr const char* kSpinToWinEventType = "spin_to_win";

void SpinToWinNextGenModel::Initialize() {
  _router.Subscribe<IEventActionTriggered>({this, &SpinToWinNextGenModel::OnEventActionTriggered});
}

// The game screen counts what a spin has won, but the player can leave before it is announced.
void SpinToWinNextGenModel::OnEventActionTriggered(const std::shared_ptr<IEventActionTriggered>& action) {
  if (!action->Source || !IsSpinToWin(*action->Source)) return;
  if (_uiState.GetLocationOfLayer(app::UILayer::Root) != app::UIState::Game) _catchUp.FetchEverything();
}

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
