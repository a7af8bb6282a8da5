#pragma once

#include <memory>

#include "api/shared/forward.h"
#include "base/collections/bindable_property.h"

namespace qs::account {

// The player.
class IUserModel {
 public:
  virtual ~IUserModel() = default;

  // Null until the backend has sent it.
  virtual collections::IBindableProperty<std::shared_ptr<api::shared::IPlayerExperience>>& UserExperience() = 0;
  // Asks the backend to deactivate the account; does not wait for the response.
  virtual void ResetUser() = 0;
};

}  // namespace qs::account
