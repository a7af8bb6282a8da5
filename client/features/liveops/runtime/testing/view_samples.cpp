/*
 * Registers a sample of the LiveOpsHost view while static objects are initialized. Its event has
 * just an id and an internal name, and the null transaction stands for an opening without a
 * purchase.
 */
#include "client/features/liveops/live_ops_active_event.h"
#include "client/features/liveops/runtime/ui/live_ops_runtime_presenter.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::liveops {
namespace {

std::shared_ptr<views::IPayloadInjector> AnEvent() {
  const auto event = std::make_shared<LiveOpsActiveEvent>();
  event->Id = 1;
  event->InternalName = "lantern_parade_runtime";
  return views::Payload(LiveOpsRuntimeViewPayload{nullptr, event});
}

const bool kHostIsAdded = views::ViewSample::Add(views::ViewDefinitions::LiveOpsHost, {.Payload = AnEvent});

}  // namespace
}  // namespace qs::liveops
