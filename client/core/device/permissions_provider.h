#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace qs::device {

// What Android lets an application do only once the player has agreed.
enum class Permission { ReadExternalStorage, WriteExternalStorage, ReadPhoneState };

struct PermissionFactory {
  // "android.permission.READ_PHONE_STATE"
  static std::string GetPermission(Permission permission);
  // None for a name that is none of ours.
  static std::optional<Permission> Parse(std::string_view name);
};

class IPermissionsProvider {
 public:
  virtual ~IPermissionsProvider() = default;

  // Whether the platform's side writes more to its log.
  virtual void ToggleVerbose(bool value) = 0;
  virtual bool HasPermissionFor(Permission permission) = 0;
  // Shows the system's prompt.
  virtual void RequestUserPermissionFor(Permission permission) = 0;
  virtual void LaunchPermissionsSettings() = 0;
  // The permission is missing and the system would no longer ask for it, so only its settings can give it.
  virtual bool ShouldShowSettingsScreenToUser(Permission permission) = 0;

  static std::shared_ptr<IPermissionsProvider> Create();
};

}  // namespace qs::device
