#pragma once

#include <memory>
#include <string>

#include "base/collections/bindable_property.h"

namespace qs::account {

class IUserFlags;

// Boolean flags that the backend stores for a player, such as which introductions were seen.
class IUserFlagsModel {
 public:
  virtual ~IUserFlagsModel() = default;

  // Null until the flags are fetched.
  virtual collections::IBindableProperty<std::shared_ptr<IUserFlags>>& UserFlags() = 0;
  virtual bool GetFlag(const std::string& name, bool defaultValue) const = 0;
  // Sets the flag locally at once and sends it to the backend.
  virtual void SetFlag(const std::string& name, bool value) = 0;
};

}  // namespace qs::account
