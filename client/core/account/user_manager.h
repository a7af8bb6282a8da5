#pragma once

#include <memory>

namespace qs::account {

class ILanguageConstraint;

// Write access to the account data, for the code that updates it. Other code uses IUserService.
class IMutableUserManager {
 public:
  virtual ~IMutableUserManager() = default;

  // Null allows every language.
  std::shared_ptr<ILanguageConstraint> LanguageConstraint;
};

}  // namespace qs::account
