#pragma once

#include <map>
#include <memory>
#include <string>

#include "base/event.h"
#include "base/promise.h"
#include "client/core/device/permissions_provider.h"
#include "engine/scene/component.h"

namespace qs::device {

// Gets a permission from the player where it is missing. The native layer tells this component when the prompt or the
// settings screen has closed.
class AndroidPermissions final : public Component {
 public:
  std::shared_ptr<IPermissionsProvider> PermissionsProvider;

  // Raised before the player is asked: for what, whether on the settings screen, and the action that goes on. Without a
  // listener it goes on at once.
  Event<Permission, bool, Action> Show;

  // Fulfilled with whether the application has the permission then. Those who ask meanwhile share the promise.
  std::shared_ptr<IPromise<bool>> EscalatePermissionIfRequired(Permission permission);
  void ToggleVerbose(bool value);

  // Takes the permission's name, or "SHOW_SETTINGS_REQUEST". Others mean nothing here.
  void OnPermissionPopupComplete(const std::string& text);

 private:
  void Ask(Permission permission);
  void Settle(Permission permission);

  std::map<Permission, std::shared_ptr<Promise<bool>>> _pending;
};

}  // namespace qs::device
