#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "api/shared/forward.h"
#include "base/event.h"

namespace qs::account {

class ILanguageConstraint;
namespace local {
class SocialAccountsManager;
}

// The store behind IUserService, which other code should use instead. A text is empty until it is known.
class IUserManager {
 public:
  virtual ~IUserManager() = default;

  // Null allows every language.
  std::shared_ptr<ILanguageConstraint> LanguageConstraint;

  Event<> Updated;
  Event<> ApiTokenRefreshed;
  Event<> UserChanged;
  Event<> LanguageUpdated;

  virtual local::SocialAccountsManager& SocialAccounts() = 0;
  // The language in use: PreferredLanguage if the constraint supports it, else the default one.
  virtual const std::string& AppPreferredLanguage() const = 0;
  // The language that was last asked for.
  virtual const std::string& PreferredLanguage() const = 0;
  virtual const std::string& GameAccountId() const = 0;
  virtual const std::string& PlatformAccountId() const = 0;
  virtual const std::string& ApiToken() const = 0;
  virtual std::int64_t CashbackBalance() const = 0;
  // The language of the player's profile on the backend.
  virtual const std::string& Language() const = 0;
  virtual std::int64_t Balance() const = 0;
};

class IMutableUserManager : public IUserManager {
 public:
  // Ignores a null record. Blank texts and absent balances keep the values of the same game account.
  virtual void Update(const std::shared_ptr<api::shared::IPlayer>& player) = 0;
  // Ignores an empty code.
  virtual void SetLanguage(const std::string& code) = 0;
};

}  // namespace qs::account
