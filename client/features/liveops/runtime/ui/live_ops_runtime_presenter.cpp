/*
 * Starts the runtime of an event inside the view's root layer and closes the view once the
 * runtime's task ends, whether normally or by an exception. Disposal closes the runtime and ends
 * the interaction recording that initialization began.
 */
#include "client/features/liveops/runtime/ui/live_ops_runtime_presenter.h"

#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/monitoring/interaction.h"
#include "client/features/liveops/live_ops_active_event.h"
#include "client/features/liveops/runtime/impl/event_runtime.h"
#include "client/features/store/transaction_result.h"

namespace qs::liveops {
namespace {

constexpr errors::CataloguedError kUnableToOpenLiveOps{"ERROR_UNABLE_TO_OPEN_LIVE_OPS"};

}  // namespace

void LiveOpsRuntimePresenter::Initialize() {
  _interactions.StartRecording(monitoring::Interaction::LiveOpsEngine);
  const auto& purchase = _payload.TransactionResult;
  _runtime = _container.Create<EventRuntime>(*View().RootLayer, _payload.LiveOpsEvent->Id,
                                             purchase ? purchase->Awards : EventRuntime::Awards());
  // The token tells Run, which may outlive the view, that the presenter has been disposed.
  Spawn(Run(Token()));
}

Task<> LiveOpsRuntimePresenter::Run(CancellationToken disposed) {
  try {
    co_await _runtime->Run(_payload.LiveOpsEvent->InternalName);
  } catch (...) {
    _errors.Report(kUnableToOpenLiveOps().CloneWithException(std::current_exception()));
  }
  // After disposal the view is already going away and must not be closed from here.
  if (!disposed.IsCancelled()) CloseView();
}

void LiveOpsRuntimePresenter::Dispose() {
  _interactions.StopRecording();
  // Null if initialization did not get as far as creating the runtime.
  if (_runtime) _runtime->Close();
}

}  // namespace qs::liveops
