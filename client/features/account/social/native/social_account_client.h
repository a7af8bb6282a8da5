#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/event.h"
#include "base/log/logger.h"
#include "base/promise.h"
#include "client/core/device/app_tracking_status.h"
#include "client/features/account/social/native/native_social_account.h"
#include "client/features/account/social/native/social_account_config.h"

namespace qs::account {

// Signs the player in and out on this device. The backend is not told.
class ISocialAccountClient {
 public:
  virtual ~ISocialAccountClient() = default;

  Event<LogLevel, std::string> Loggers;  // the lines that reach LogLevel

  virtual void Init(const GoogleConfig& config) = 0;
  virtual void Init(const AppleConfig& config) = 0;
  virtual void Init(const FacebookConfig& config) = 0;

  // One sign-in runs at a time: while it does, every call returns its promise, whichever type was asked for. Native
  // failures are SocialAccountErrors.
  virtual std::shared_ptr<IPromise<std::shared_ptr<const NativeSocialAccount>>> SignIn(AccountType type) = 0;
  virtual std::shared_ptr<IPromise<>> SignOut(AccountType type) = 0;
  virtual bool IsAccountTypeSupported(AccountType type) const = 0;

  virtual qs::LogLevel LogLevel() const = 0;
  virtual void SetLogLevel(qs::LogLevel level) = 0;
};

class IAppTrackingStatusProvider {
 public:
  virtual ~IAppTrackingStatusProvider() = default;
  Event<device::AppTrackingStatus> AppTrackingStatusUpdated;
  virtual device::AppTrackingStatus AppTrackingStatus() const = 0;
};

class ISocialAccountNativeBridge;

// Makes the bridges to the networks that this device supports.
class INativeBridgeFactory {
 public:
  virtual ~INativeBridgeFactory() = default;
  // An empty list of types stands for all networks. Each call makes new bridges.
  virtual std::vector<std::shared_ptr<ISocialAccountNativeBridge>> Create(
      std::shared_ptr<IAppTrackingStatusProvider> trackingStatus, bool stayLoggedInOnTrackingModeChange,
      const std::vector<AccountType>& types = {}) = 0;
};

// Subscribes to the bridges, which it owns.
std::shared_ptr<ISocialAccountClient> MakeSocialAccountClient(
    std::vector<std::shared_ptr<ISocialAccountNativeBridge>> bridges);

}  // namespace qs::account
