#pragma once

#include <string>

#include "base/bindings/bindable_property.h"

namespace qs::account {

// The latest facts about the player. Each is empty until the backend has sent it, and a soft restart keeps them.
class IPlayerInfoStorage {
 public:
  virtual ~IPlayerInfoStorage() = default;

  virtual const std::string& GameAccountId() const = 0;
  virtual const std::string& PlatformAccountId() const = 0;
  // Comes from the ApiToken message only, not from player records.
  virtual const std::string& ApiToken() const = 0;
  virtual const std::string& EmailAddress() const = 0;
  virtual bindings::IBindableProperty<std::string>& VipCategory() const = 0;
};

}  // namespace qs::account
