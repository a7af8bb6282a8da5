#pragma once

#include <memory>
#include <string>

#include "api/user_profiles/forward.h"
#include "base/cancellation.h"
#include "base/event.h"
#include "base/task.h"

namespace qs::account {

// The player's public profile.
class IProfileService {
 public:
  virtual ~IProfileService() = default;

  Event<const std::string&> PlayerProfileLanguageReceived;  // raised for every init response
  Event<const std::shared_ptr<api::user_profiles::IUserProfile>&> PlayerProfileReceived;

  // 0 until the backend has sent it. This service does not check names against it.
  virtual int MaxNameLength() const = 0;

  // The result is delivered through PlayerProfileReceived.
  virtual Task<> RequestPlayerProfile() = 0;
  virtual Task<> ChangeUserName(std::string name, CancellationToken cancellation = {}) = 0;
  virtual Task<> UpdatePlayerProfile(std::string language, CancellationToken cancellation = {}) = 0;
};

}  // namespace qs::account
