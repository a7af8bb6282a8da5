#include "client/features/liveops/runtime/impl/open_live_ops_command.h"

#include <algorithm>
#include <utility>

#include "client/features/liveops/live_ops_active_event.h"
#include "client/features/liveops/live_ops_model.h"
#include "client/features/liveops/runtime/ui/live_ops_runtime_presenter.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::liveops {
namespace {

constexpr const char* kCoinZappy = "l38a_coinzappy";
constexpr const char* kRuntimeEvent = "_runtime";  // the end of the names of events that have a package

}  // namespace

// An event that is over opens too: its server decides what the player can still do there.
void OpenLiveOpsCommand::Execute(const std::string& eventInternalName,
                                 std::shared_ptr<const store::TransactionResult> transactionResult) {
  if (eventInternalName == kCoinZappy) {
    return _viewManager.OpenView(views::ViewDefinitions::LiveOpsCoinZappyInformationPopup);
  }
  const auto events = _liveOps.ActiveEvents();
  if (!eventInternalName.ends_with(kRuntimeEvent) || !events) return;
  const auto event = std::ranges::find(*events, eventInternalName, [](const auto& each) { return each->InternalName; });
  if (event == events->end()) return;
  const LiveOpsRuntimeViewPayload payload{std::move(transactionResult), *event};
  _liveOps.ReportEventLaunched(eventInternalName);
  _viewManager.OpenView(views::ViewDefinitions::LiveOpsHost, {.Payload = views::Payload(payload)});
}

}  // namespace qs::liveops
