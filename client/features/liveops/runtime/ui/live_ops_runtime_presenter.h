#pragma once

#include <memory>
#include <utility>

#include "base/task.h"
#include "client/features/liveops/runtime/ui/live_ops_runtime_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::analytics {
class IInteractionAnalyticsModel;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::store {
struct TransactionResult;
}

namespace qs::liveops {

class EventRuntime;
struct LiveOpsActiveEvent;

struct LiveOpsRuntimeViewPayload {
  std::shared_ptr<const store::TransactionResult> TransactionResult;  // what has led here; null without a purchase
  std::shared_ptr<LiveOpsActiveEvent> LiveOpsEvent;
};

// Runs an event from its opening until the player leaves it, or another popup replaces it, such as that of a purchase.
class LiveOpsRuntimePresenter final : public views::BasePresenter<LiveOpsRuntimeView>,
                                      public views::IPayloadReceiver<LiveOpsRuntimeViewPayload> {
 public:
  void SetPayload(LiveOpsRuntimeViewPayload payload) override { _payload = std::move(payload); }
  void Initialize() override;
  void Dispose() override;

 private:
  Task<> Run(CancellationToken disposed);

  LiveOpsRuntimeViewPayload _payload;
  std::shared_ptr<EventRuntime> _runtime;

  Container& _container = Inject<Container>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  analytics::IInteractionAnalyticsModel& _interactions = Inject<analytics::IInteractionAnalyticsModel>();
};

}  // namespace qs::liveops
