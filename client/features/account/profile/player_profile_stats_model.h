#pragma once

#include <memory>
#include <string>

#include "api/user_profiles/forward.h"
#include "base/collections/bindable_property.h"
#include "base/promise.h"

namespace qs::account {

// The player's public profile: name, badges and statistics.
class IPlayerProfileStatsModel {
 public:
  virtual ~IPlayerProfileStatsModel() = default;

  // Null until the first fetch has succeeded, and after a soft restart.
  virtual collections::IBindableProperty<std::shared_ptr<api::user_profiles::IUserProfile>>& PlayerProfile() = 0;
  // In UTF-16 units. 0 until the init data has arrived.
  virtual int MaxNameLength() const = 0;

  // Fetches the profile.
  virtual std::shared_ptr<IPromise<>> Startup() = 0;
  // PlayerProfile keeps the old name until the next fetch.
  virtual std::shared_ptr<IPromise<>> ChangeUserName(const std::string& name) = 0;
};

}  // namespace qs::account
