/*
 * Finds and replaces linked accounts by type in a short vector, where Put's one entry a type lets
 * Find stop at the first match.
 */
#include "client/features/account/social/impl/social_account_lists.h"

#include <algorithm>

namespace qs::account {

std::shared_ptr<SocialAccount> SocialAccountLists::Find(AccountType type) const {
  const auto found = std::ranges::find(_connectedAccounts, type, &SocialAccount::Type);
  return found == _connectedAccounts.end() ? nullptr : *found;
}

bool SocialAccountLists::IsAccountEnabled(AccountType type) const {
  const auto account = Find(type);
  // A signed-out account stays listed with Enabled false, so it is connected but not enabled.
  return account && account->Enabled == true;
}

void SocialAccountLists::Put(SocialAccount account) {
  std::erase_if(_connectedAccounts, [&](const auto& each) { return each->Type == account.Type; });
  _connectedAccounts.push_back(std::make_shared<SocialAccount>(std::move(account)));
}

}  // namespace qs::account
