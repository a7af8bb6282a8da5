#include "client/features/liveops/runtime/impl/open_live_ops_command.h"

#include <utility>

#include "client/features/liveops/live_ops_active_event.h"
#include "client/features/liveops/live_ops_model.h"
#include "client/features/liveops/runtime/ui/live_ops_runtime_presenter.h"
#include "client/features/zarnel/zappy/zappy_event.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::liveops {
namespace {

constexpr const char* kPackageSuffix = "_runtime";  // only events with such a name have a package

}  // namespace

// An event that is over opens too: its server decides what the player can still do there.
void OpenLiveOpsCommand::Execute(const std::string& eventInternalName,
                                 std::shared_ptr<const store::TransactionResult> transactionResult) {
  if (eventInternalName == zarnel::LiveOpsExtensions::ZappyEventName) {
    return _viewManager.OpenView(views::ViewDefinitions::LiveOpsCoinZappyInformationPopup);
  }
  const auto event = _liveOps.GetEventByInternalName(eventInternalName);
  if (!event || !eventInternalName.ends_with(kPackageSuffix)) return;
  const LiveOpsRuntimeViewPayload payload{std::move(transactionResult), event};
  _liveOps.ReportEventLaunched(eventInternalName);
  _viewManager.OpenView(views::ViewDefinitions::LiveOpsHost, {.Payload = views::Payload(payload)});
}

}  // namespace qs::liveops
