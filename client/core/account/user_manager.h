#pragma once

#include <memory>

namespace qs::account {

class ILanguageConstraint;

// What is known of the account, for those who keep it up to date. Everybody else uses IUserService.
class IMutableUserManager {
 public:
  virtual ~IMutableUserManager() = default;

  // None allows every language.
  std::shared_ptr<ILanguageConstraint> LanguageConstraint;
};

}  // namespace qs::account
