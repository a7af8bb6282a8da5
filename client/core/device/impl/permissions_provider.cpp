#include "client/core/device/permissions_provider.h"

#include <algorithm>
#include <iterator>

#include "client/core/device/java_calls.h"

namespace qs::device {
namespace {

constexpr struct {
  Permission Value;
  std::string_view Name;
} kNames[] = {
    {Permission::ReadExternalStorage, "android.permission.READ_EXTERNAL_STORAGE"},
    {Permission::WriteExternalStorage, "android.permission.WRITE_EXTERNAL_STORAGE"},
    {Permission::ReadPhoneState, "android.permission.READ_PHONE_STATE"},
};

// The application's own activity class.
JavaObject ApplicationActivity() {
  return qs::Platform::Get<IJavaBridge>()
      .Class("com.orvane.application.ApplicationActivity")
      .Field<JavaObject>("context");
}

template <class Result = void>
Result Ask(const char* method, Permission permission) {
  const JavaObject activity = AndroidComponentsProvider::CurrentActivity();
  return ApplicationActivity().Call<Result>(method, activity, PermissionFactory::GetPermission(permission));
}

class PermissionsProvider final : public IPermissionsProvider {
 public:
  void ToggleVerbose(bool value) override { ApplicationActivity().Call("toggleVerbose", value ? "true" : "false"); }
  bool HasPermissionFor(Permission permission) override { return Ask<bool>("hasPermissionFor", permission); }
  void RequestUserPermissionFor(Permission permission) override { Ask("requestUserPermissionFor", permission); }
  void LaunchPermissionsSettings() override { ApplicationActivity().Call("launchPermissionsSettings"); }
  bool ShouldShowSettingsScreenToUser(Permission permission) override {
    return !HasPermissionFor(permission) && !Ask<bool>("willPermissionRequestShowPopup", permission);
  }
};

}  // namespace

std::string PermissionFactory::GetPermission(Permission permission) {
  const auto* const known = std::ranges::find(kNames, permission, [](const auto& each) { return each.Value; });
  return std::string(known == std::end(kNames) ? kNames[0].Name : known->Name);
}

std::optional<Permission> PermissionFactory::Parse(std::string_view name) {
  const auto* const known = std::ranges::find(kNames, name, [](const auto& each) { return each.Name; });
  if (known == std::end(kNames)) return std::nullopt;
  return known->Value;
}

std::shared_ptr<IPermissionsProvider> IPermissionsProvider::Create() { return std::make_shared<PermissionsProvider>(); }

}  // namespace qs::device
