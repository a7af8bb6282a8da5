#pragma once

#include <map>
#include <memory>
#include <string>

#include "base/event.h"
#include "base/promise.h"
#include "client/core/device/permissions_provider.h"
#include "engine/scene/component.h"

namespace qs::device {

// Asks the player for a missing permission. The native layer notifies this component when the prompt or the settings
// screen closes.
class AndroidPermissions final : public Component {
 public:
  std::shared_ptr<IPermissionsProvider> PermissionsProvider;

  // Raised before the player is asked. Arguments: the permission, whether the settings screen will be used, and the
  // action that continues the request. Without a listener the request continues immediately.
  Event<Permission, bool, Action> Show;

  // Resolves to whether the permission is granted afterwards. Concurrent callers share one promise.
  std::shared_ptr<IPromise<bool>> EscalatePermissionIfRequired(Permission permission);
  void ToggleVerbose(bool value);

  // Takes the permission's name or "SHOW_SETTINGS_REQUEST". Other values are ignored.
  void OnPermissionPopupComplete(const std::string& text);

 private:
  void Ask(Permission permission);
  void Settle(Permission permission);

  std::map<Permission, std::shared_ptr<Promise<bool>>> _pending;
};

}  // namespace qs::device
