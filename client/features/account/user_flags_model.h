#pragma once

#include <memory>
#include <string>

#include "base/collections/bindable_property.h"

namespace qs::account {

class IUserFlags;

// What the backend remembers of a player as yes or no, such as the introductions that were seen.
class IUserFlagsModel {
 public:
  virtual ~IUserFlagsModel() = default;

  // None until they are fetched.
  virtual collections::IBindableProperty<std::shared_ptr<IUserFlags>>& UserFlags() = 0;
  virtual bool GetFlag(const std::string& name, bool defaultValue) const = 0;
  // Here at once, and at the backend.
  virtual void SetFlag(const std::string& name, bool value) = 0;
};

}  // namespace qs::account
