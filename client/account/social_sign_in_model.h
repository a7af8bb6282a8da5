#pragma once

namespace qs::account {

// The accounts of other services with which the player has signed in.
class ISocialSignInModel {
 public:
  virtual ~ISocialSignInModel() = default;

  virtual bool IsAnyAccountConnected() const = 0;
};

}  // namespace qs::account
