#pragma once

#include <string>

#include "base/event.h"

namespace qs::account {

// The current player's account, as reported by the backend.
class IUserService {
 public:
  virtual ~IUserService() = default;

  Event<> UserChanged;

  // Both ids are empty until the backend has sent them.
  virtual const std::string& GameAccountId() const = 0;
  virtual const std::string& PlatformAccountId() const = 0;

  // The client's language, such as "en". An unsupported language is replaced by the default one.
  virtual const std::string& LanguageCode() const = 0;
  virtual void SetLanguageCode(std::string code) = 0;
};

}  // namespace qs::account
