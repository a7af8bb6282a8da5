#include "client/features/crm/details/impl/request_app_tracking_permission_command.h"

#include "base/log/log.h"
#include "base/scope_guard.h"
#include "client/features/marketing/idfa_model.h"
#include "client/gui/views/view_definitions.h"

namespace qs::crm {

RequestAppTrackingPermissionCommand::RequestAppTrackingPermissionCommand()
    : _loadingPopup(_container.Create<views::LoadingPopup>(views::ViewDefinitions::AppTrackingPermissionPopup)) {}

void RequestAppTrackingPermissionCommand::Execute() { Spawn(Ask()); }

Task<> RequestAppTrackingPermissionCommand::Ask() {
  _loadingPopup->Open();
  // The popup has no button and blocks the back key. Does nothing if the client is destroyed meanwhile.
  const ScopeGuard uncover(Action(&_container, [this] { _loadingPopup->Close(); }));
  Log::Debug(this, "AppTrackingStatus (IDFA) : {0}", _idfa.AppTrackingStatus());
  try {
    co_await _idfa.RequestAppTrackingPermission();
  } catch (...) {
    co_return;  // the player can be asked again later
  }
  Log::Debug(this, "Updated AppTrackingStatus (IDFA) : {0}", _idfa.AppTrackingStatus());
}

}  // namespace qs::crm
