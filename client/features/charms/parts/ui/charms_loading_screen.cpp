#include "client/features/charms/parts/ui/charms_loading_screen.h"

#include "client/core/app/restart_manager.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/charms/charms_disabled_exception.h"
#include "client/features/charms/models/charms_model.h"
#include "client/features/charms/parts/show_charms_view_commands.h"

namespace qs::charms {
namespace {

constexpr float kShareOfTheBar = 0.5f;  // simulated progress fills the rest

errors::Error ErrorFor(const std::exception_ptr& failure) {
  try {
    std::rethrow_exception(failure);
  } catch (const CharmsDisabledException&) {
    return errors::CharmsError::CharmsBundlesLoadError();
  } catch (...) {
    return errors::Error::GenericError();
  }
}

}  // namespace

void CharmsLoadingScreenPresenter::Initialize() {
  View().OnSimulatedLoadingEnded += {this, &CharmsLoadingScreenPresenter::LoadDestinationView};
  _payload.Loading->Progress.Bind(Callback<float>(this, &CharmsLoadingScreenPresenter::HandleLoadingProgress));
  Spawn(WaitForBundles());
}

void CharmsLoadingScreenPresenter::Dispose() { _payload.Loading->CancellationTokenSource->Cancel(); }

void CharmsLoadingScreenPresenter::HandleLoadingProgress(float progress) {
  View().UpdateProgressBar(progress * kShareOfTheBar);
}

Task<> CharmsLoadingScreenPresenter::WaitForBundles() {
  const CancellationToken closed = Token();
  try {
    co_await *_payload.Loading->Task;
  } catch (...) {
    const auto failure = std::current_exception();
    if (closed.IsCancelled() || IsCancellation(failure)) co_return;
    _errors.Report(ErrorFor(failure).CloneWithException(failure), _restarts.RestartAction());
    co_return;
  }
  if (closed.IsCancelled()) co_return;
  HandleLoadingProgress(1);
  View().StartFakeLoading();
}

// The screen that opens replaces this one.
void CharmsLoadingScreenPresenter::LoadDestinationView() {
  if (!_charms.IsFeatureEnabled()) return CloseView();  // switched off meanwhile: some screens would not open
  switch (_payload.Destination) {
    case CharmsDestinationView::HUB:
      return _showHub.Execute(_payload.SourceLocation);
    case CharmsDestinationView::SHARDS:
      return _showShards.Execute(_payload.SourceLocation);
    case CharmsDestinationView::FRAGMENT_REVEAL:
      return _showReveal.ShowSummary(_payload.SourceLocation);
  }
}

}  // namespace qs::charms
