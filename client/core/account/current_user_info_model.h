#pragma once

#include <string>

namespace qs::account {

class ICurrentUserInfoModel {
 public:
  virtual ~ICurrentUserInfoModel() = default;
  // The current player's id. Empty until the backend has sent it.
  virtual const std::string& GameAccountId() const = 0;
};

}  // namespace qs::account
