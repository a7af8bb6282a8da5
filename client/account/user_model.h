#pragma once

namespace qs::account {

// The player, as the backend knows him.
class IUserModel {
 public:
  virtual ~IUserModel() = default;
  // Asks the backend to deactivate the account, and doesn't wait for that.
  virtual void ResetUser() = 0;
};

}  // namespace qs::account
