/*
 * Opens the game from a given location. Execute loads everything first, and then Open picks the
 * screen from the refreshed state of the model: the main view, with the point where it starts, or
 * the expiry popup. A failure goes to the model's Report, unless the command was cancelled.
 */
#include "client/features/golden_cases/impl/open_golden_cases_command.h"

#include <utility>

#include "base/text.h"
#include "base/when_all.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/golden_cases/impl/golden_cases_analytics_model.h"
#include "client/features/golden_cases/impl/golden_cases_model.h"
#include "client/features/golden_cases/impl/golden_cases_store_model.h"
#include "client/gui/views/loading_process.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::golden_cases {

using errors::GoldenCasesError;
using views::ViewDefinitions;

Task<> OpenGoldenCasesCommand::Execute(std::string location) {
  if (!_model.IsFeatureEnabled()) {
    _errors.ReportNewRelicHandledException(GoldenCasesError::GoldenCasesFeatureTurnedOffError(),
                                           errors::ErrorSeverity::Silent);
    co_return;
  }
  const CancellationToken token = Token();
  // Lives until Execute ends, so it spans the loading as well as the handling of a failure.
  const views::LoadingProcess loading(_interactions, false);
  try {
    co_await Load(token);
    // The cancellation may come when the loading is already done. Without this check the screen
    // would still open.
    token.ThrowIfCancelled();
    Open(location);
    ScreenOpened();
  } catch (...) {
    if (!token.IsCancelled()) _model.Report(GoldenCasesError::OpenGoldenCasesError, std::current_exception());
  }
}

Task<> OpenGoldenCasesCommand::Load(CancellationToken token) {
  // Open needs all four: the chase and the items for the state, the assets for the screen and the
  // catalogue for the product.
  return WhenAll({_model.RefreshRewardChase(token), _model.RefreshGoldenCasesAllocatedItem(token),
                  _model.LoadAssets(token), _store.LoadCatalogs({}, token)});
}

void OpenGoldenCasesCommand::Open(const std::string& location) {
  const auto state = ResumptionState();
  // A paid stage or a won prize still leads to the main view after the countdown has run out. Only
  // a player with nothing pending sees the popup.
  if (state == GoldenCasesResumptionState::None && _model.IsExpired()) {
    return _viewManager.OpenView(ViewDefinitions::GoldenCasesExpiredPopupView);
  }
  const GoldenCasesPayload payload{_store.GetStoreProduct(_model.CurrentAllocatedItemId()), state, location};
  _viewManager.OpenView(ViewDefinitions::GoldenCasesMainView, {.Payload = views::Payload(payload)});
  if (!Trim(location).empty()) _analytics.LogOpened(location);
}

GoldenCasesResumptionState OpenGoldenCasesCommand::ResumptionState() const {
  // A paid stage goes first if a prize is waiting too.
  if (_model.CaseSelectionPending()) return GoldenCasesResumptionState::CaseSelection;
  return _model.CaseRevealPending() ? GoldenCasesResumptionState::RewardReveal : GoldenCasesResumptionState::None;
}

}  // namespace qs::golden_cases
