#pragma once

#include <memory>
#include <string>

#include "api/user_flags/forward.h"
#include "base/collections/bindable_property.h"
#include "base/promise.h"

namespace qs::account {

using api::user_flags::IUserFlags;

// Boolean flags that the backend stores for a player, such as which introductions were seen.
class IUserFlagsModel {
 public:
  virtual ~IUserFlagsModel() = default;

  // Null until the first fetch for the game account succeeds. Listeners are not notified of SetFlag.
  virtual collections::IBindableProperty<std::shared_ptr<IUserFlags>>& UserFlags() = 0;
  // False until the latest fetch has succeeded. The flags of an earlier fetch stay in use meanwhile.
  virtual bool FlagsAreReady() const = 0;

  // Fetches the flags.
  virtual std::shared_ptr<IPromise<std::shared_ptr<IUserFlags>>> GetFlags() = 0;
  // Sets the flag locally at once and sends it to the backend. Does nothing while UserFlags is null.
  virtual void SetFlag(const std::string& name, bool value) = 0;
  virtual bool GetFlag(const std::string& name, bool defaultValue) const = 0;
};

}  // namespace qs::account
