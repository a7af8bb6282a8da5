#pragma once

#include <memory>
#include <string>

#include "api/shared/forward.h"
#include "base/cancellation.h"
#include "base/collections/bindable_property.h"
#include "base/task.h"

namespace qs::account {

// The player's level and account, as the features see them.
class IUserModel {
 public:
  virtual ~IUserModel() = default;

  // Null until the backend has sent it.
  virtual collections::IBindableProperty<std::shared_ptr<api::shared::IPlayerExperience>>& UserExperience() = 0;
  // Empty until the backend has sent it.
  virtual const std::string& PlatformAccountId() const = 0;
  // Asks the backend to deactivate the account; does not wait for the response.
  virtual void ResetUser() = 0;
  // Fetches the player, the uncollected rewards or both, and publishes them on the data router.
  virtual Task<> RefreshUser(bool refreshUser, bool refreshUncollectedRewards, CancellationToken cancellation = {}) = 0;
};

}  // namespace qs::account
