#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace qs::device {

// The Android permissions that need the player's consent.
enum class Permission { ReadExternalStorage, WriteExternalStorage, ReadPhoneState };

struct PermissionFactory {
  // "android.permission.READ_PHONE_STATE"
  static std::string GetPermission(Permission permission);
  // Nullopt for an unknown name.
  static std::optional<Permission> Parse(std::string_view name);
};

class IPermissionsProvider {
 public:
  virtual ~IPermissionsProvider() = default;

  // Switches verbose logging in the native layer on or off.
  virtual void ToggleVerbose(bool value) = 0;
  virtual bool HasPermissionFor(Permission permission) = 0;
  // Shows the system's prompt.
  virtual void RequestUserPermissionFor(Permission permission) = 0;
  virtual void LaunchPermissionsSettings() = 0;
  // True if the permission is missing and the system no longer prompts for it, so only the settings screen can grant
  // it.
  virtual bool ShouldShowSettingsScreenToUser(Permission permission) = 0;

  static std::shared_ptr<IPermissionsProvider> Create();
};

}  // namespace qs::device
