#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "base/cancellation.h"
#include "base/event.h"
#include "base/task.h"

namespace qs::account {

struct FacebookUser;

// The current player's account. It follows every player record on the data router, and a soft restart keeps it.
class IUserService {
 public:
  virtual ~IUserService() = default;

  Event<> Updated;  // raised for every player record, even if nothing changed
  Event<const std::string&> ApiTokenRefreshed;
  Event<> UserChanged;      // raised for a new game account id
  Event<> LanguageUpdated;  // raised before LanguageCode changes

  // The coins in the latest record, whatever its version. Counters read the wallets instead.
  virtual std::int64_t Balance() const = 0;
  virtual std::int64_t CashbackBalance() const = 0;
  // The client's language, such as "en".
  virtual const std::string& LanguageCode() const = 0;

  // The token and both ids are empty until the backend has sent them.
  virtual const std::string& ApiToken() const = 0;
  virtual const std::string& GameAccountId() const = 0;
  virtual const std::string& PlatformAccountId() const = 0;
  // Null until one is published on the data router.
  virtual std::shared_ptr<const FacebookUser> FacebookUser() const = 0;

  // Fetches the player's record for this service only; IUserModel::RefreshUser fetches it for all features.
  virtual Task<> GetUser(CancellationToken cancellation = {}) = 0;
  // Stores the language for the next start. An unsupported language is replaced by the default one.
  virtual void SetLanguageCode(std::string code) = 0;
};

}  // namespace qs::account
