/*
 * Picks, for each requested account type, the bridge that the running platform can offer, and
 * leaves out the types that have none. Create reads the device facts once and sends each type to
 * the Android or the iOS function, which pairs the bridge with a notifier holding the JSON factory
 * for that network. On another platform neither function is called, so the list comes back empty.
 */
#include "client/features/account/social/native/native_bridge_factory.h"

#include "base/enum_name.h"
#include "base/log/log.h"
#include "client/features/account/social/native/impl/native_bridges.h"
#include "engine/device/device.h"
#include "engine/platform.h"

namespace qs::account {
namespace {

template <class Factory>
std::shared_ptr<SocialAccountNativeEventNotifier> NotifierFor() {
  return Make<SocialAccountNativeEventNotifier>(std::make_shared<Factory>());
}

std::shared_ptr<ISocialAccountNativeBridge> CreateAndroidBridge(AccountType type, const std::string& deviceModel) {
  if (type == AccountType::Facebook) {
    // With a null provider the bridge takes tracking as authorised, and no later change of the
    // status can reach it.
    return Make<FacebookAccountNativeBridge>(NotifierFor<AndroidFacebookAccountFactory>(), nullptr,
                                             std::make_shared<facebook_login::AndroidNativeBridge>(), false);
  }
  // The search is case-sensitive: a model "Amazon X" gets no Google bridge, while "amazon x" would
  // get one.
  const bool hasGoogle = deviceModel.find("Amazon") == std::string::npos;
  if (type != AccountType::Google || !hasGoogle) return nullptr;
  return std::make_shared<GoogleAccountNativeBridge>(NotifierFor<GoogleAccountFactory>());
}

std::shared_ptr<ISocialAccountNativeBridge> CreateIosBridge(
    AccountType type, const std::shared_ptr<IAppTrackingStatusProvider>& trackingStatus, bool stayLoggedIn) {
  if (type == AccountType::Facebook) {
    return Make<FacebookAccountNativeBridge>(NotifierFor<IosFacebookAccountFactory>(), trackingStatus,
                                             facebook_login::SharedIosBridge(), stayLoggedIn);
  }
  if (type != AccountType::Apple) return nullptr;
  return std::make_shared<AppleSignInNativeBridge>(NotifierFor<AppleSignInAccountFactory>(),
                                                   std::make_shared<IosAppleSignInLayer>());
}

}  // namespace

std::vector<std::shared_ptr<ISocialAccountNativeBridge>> NativeBridgeFactory::Create(
    std::shared_ptr<IAppTrackingStatusProvider> trackingStatus, bool stayLoggedInOnTrackingModeChange,
    const std::vector<AccountType>& types) {
  const DeviceFacts& device = Platform::Get<IDevice>().Facts;
  const std::vector all = {AccountType::Apple, AccountType::Facebook, AccountType::Google};
  std::vector<std::shared_ptr<ISocialAccountNativeBridge>> bridges;
  // An empty list stands for all three types, in the order of the vector above. The result keeps
  // the order of the types.
  for (const AccountType type : types.empty() ? all : types) {
    std::shared_ptr<ISocialAccountNativeBridge> bridge;
    try {
      if (device.Platform == RuntimePlatform::Android) bridge = CreateAndroidBridge(type, device.Model);
      if (device.Platform == RuntimePlatform::IPhone) {
        bridge = CreateIosBridge(type, trackingStatus, stayLoggedInOnTrackingModeChange);
      }
    } catch (const JavaException& failure) {
      // A Java failure costs only this type. bridge is still null then, so nothing is added and
      // the loop goes on.
      Log::Warn(this, "{0} cannot be reached: {1}", EnumName(type), failure);
    }
    if (bridge) bridges.push_back(std::move(bridge));
  }
  return bridges;
}

}  // namespace qs::account
