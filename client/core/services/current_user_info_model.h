#pragma once

#include <string>

namespace qs::services {

class ICurrentUserInfoModel {
 public:
  virtual ~ICurrentUserInfoModel() = default;
  // Who plays. Empty until the backend has told it.
  virtual const std::string& GameAccountId() const = 0;
};

}  // namespace qs::services
