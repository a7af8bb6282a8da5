/*
 * Lets a test act as the user service by writing the public strings that the getters return. Both
 * balances are fixed at 0, and there is no Facebook user.
 */
#pragma once

#include <string>
#include <utility>

#include "client/core/account/user_service.h"

namespace qs::account {

// An account whose values a test sets directly. It raises no events by itself.
class FakeUserService : public Object, public IUserService {
 public:
  std::string GameId;
  std::string PlatformId;
  std::string Token;
  std::string Language;

  std::int64_t Balance() const override { return 0; }
  std::int64_t CashbackBalance() const override { return 0; }
  // Refers to the public field, so a caller that keeps the reference sees the test's later
  // changes.
  const std::string& LanguageCode() const override { return Language; }
  const std::string& ApiToken() const override { return Token; }
  const std::string& GameAccountId() const override { return GameId; }
  const std::string& PlatformAccountId() const override { return PlatformId; }
  std::shared_ptr<const account::FacebookUser> FacebookUser() const override { return nullptr; }
  // Completes at once and fetches nothing, so the test must fill the fields itself.
  Task<> GetUser(CancellationToken) override { return Task<>::FromResult(); }
  void SetLanguageCode(std::string code) override { Language = std::move(code); }
};

}  // namespace qs::account
