#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "api/social_networks/forward.h"
#include "base/container.h"
#include "base/task.h"
#include "client/features/account/social/native/native_social_account.h"
#include "client/features/account/social/native/social_account_config.h"
#include "client/features/account/social_sign_in_model.h"

namespace qs::api::social_networks {
class ISocialNetworkApi;
}

namespace qs::account {

// The networks that the backend offers.
struct ConfigResponse {
  std::optional<AppleConfig> Apple;
  std::optional<GoogleConfig> Google;
  std::optional<FacebookConfig> Facebook;

  std::string ToString() const;
};

// Converts between the accounts of this device and the backend's records. An unknown type of account fails the task
// before anything is sent.
class SocialAccountRestClient final : public Object {
 public:
  using NativeAccountPtr = std::shared_ptr<const NativeSocialAccount>;

  Task<ConfigResponse> Config();
  Task<std::shared_ptr<api::social_networks::IConnectResponse>> Connect(NativeAccountPtr account);
  Task<SocialAccountDetails> ConnectedAccounts();
  // Returns the accounts that are still linked.
  Task<SocialAccountDetails> Logout(AccountType type);
  Task<std::shared_ptr<api::social_networks::IMigrationResponse>> Migrate(NativeAccountPtr account,
                                                                          std::int64_t gameAccountId);

 private:
  // If a repetition is refused, the first attempt may have linked the account, and only its response got lost. The
  // list of accounts tells. The result is then empty.
  template <class T>
  Task<std::shared_ptr<T>> UnlessLinked(AccountType type, Task<std::shared_ptr<T>> response);

  api::social_networks::ISocialNetworkApi& _api = Inject<api::social_networks::ISocialNetworkApi>();
};

}  // namespace qs::account
