#pragma once

#include <memory>
#include <string>

#include "api/user_profiles/forward.h"
#include "base/cancellation.h"
#include "base/event.h"
#include "base/task.h"

namespace qs::services {

// What other players see of this one.
class IProfileService {
 public:
  virtual ~IProfileService() = default;

  Event<const std::string&> PlayerProfileLanguageReceived;  // with every init data
  Event<const std::shared_ptr<api::user_profiles::IUserProfile>&> PlayerProfileReceived;

  // 0 until the backend has told it. Names are not checked against it here.
  virtual int MaxNameLength() const = 0;

  // The answer comes with PlayerProfileReceived.
  virtual Task<> RequestPlayerProfile() = 0;
  virtual Task<> ChangeUserName(std::string name, CancellationToken cancellation = {}) = 0;
  virtual Task<> UpdatePlayerProfile(std::string language, CancellationToken cancellation = {}) = 0;
};

}  // namespace qs::services
