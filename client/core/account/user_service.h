#pragma once

#include <string>

#include "base/event.h"

namespace qs::account {

// The account that plays, as the backend's records tell it.
class IUserService {
 public:
  virtual ~IUserService() = default;

  Event<> UserChanged;

  // Empty until the backend has told them.
  virtual const std::string& GameAccountId() const = 0;
  virtual const std::string& PlatformAccountId() const = 0;

  // The language that the client is in, such as "en". One that it doesn't speak becomes the default one.
  virtual const std::string& LanguageCode() const = 0;
  virtual void SetLanguageCode(std::string code) = 0;
};

}  // namespace qs::account
