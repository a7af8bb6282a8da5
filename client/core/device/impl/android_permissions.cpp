/*
 * Keeps a promise for each permission being requested, from the first call until the native
 * layer's notification settles it. Settling asks the provider for the current state, because the
 * notification says only that a prompt or screen has closed.
 */
#include "client/core/device/android_permissions.h"

#include <vector>

#include "base/log/log.h"

namespace qs::device {
namespace {

constexpr const char* kShowSettingsRequest = "SHOW_SETTINGS_REQUEST";

}  // namespace

std::shared_ptr<IPromise<bool>> AndroidPermissions::EscalatePermissionIfRequired(Permission permission) {
  auto& pending = _pending[permission];
  if (pending && pending->State() == PromiseState::Pending) return pending;
  // Holds its own reference, because the map entry may be erased below before the promise is
  // returned.
  const auto promise = pending = Make<Promise<bool>>();

  if (!PermissionsProvider) {
    Log::Error(this, "No permission provider configured!");
  } else if (PermissionsProvider->HasPermissionFor(permission)) {
    _pending.erase(permission);
    promise->Dispatch(true);
  } else if (Show.IsEmpty()) {
    Ask(permission);
  } else {
    // The request goes no further until the listener runs the action. Ask then checks again
    // whether the settings screen is needed.
    Show(permission, PermissionsProvider->ShouldShowSettingsScreenToUser(permission),
         {this, [this, permission] { Ask(permission); }});
  }
  return promise;
}

void AndroidPermissions::Ask(Permission permission) {
  if (PermissionsProvider->ShouldShowSettingsScreenToUser(permission)) {
    PermissionsProvider->LaunchPermissionsSettings();
  } else {
    PermissionsProvider->RequestUserPermissionFor(permission);
  }
}

void AndroidPermissions::OnPermissionPopupComplete(const std::string& text) {
  if (text != kShowSettingsRequest) {
    if (const auto permission = PermissionFactory::Parse(text)) Settle(*permission);
    return;
  }
  // Settle erases entries, and promise callbacks may add new ones, so the keys are copied before
  // the loop.
  std::vector<Permission> pending;
  for (const auto& [permission, promise] : _pending) pending.push_back(permission);
  for (const Permission each : pending) Settle(each);
}

void AndroidPermissions::Settle(Permission permission) {
  const auto found = _pending.find(permission);
  if (found == _pending.end() || !PermissionsProvider) return;
  const bool isGranted = PermissionsProvider->HasPermissionFor(permission);
  const auto promise = found->second;
  // Erased before dispatching, so a callback that requests the same permission again starts a new
  // request.
  _pending.erase(found);
  promise->Dispatch(isGranted);
}

void AndroidPermissions::ToggleVerbose(bool value) {
  if (PermissionsProvider) PermissionsProvider->ToggleVerbose(value);
}

}  // namespace qs::device
