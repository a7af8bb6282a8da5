#pragma once

#include <memory>
#include <string>

#include "api/shared/forward.h"
#include "base/completion_source.h"
#include "base/container.h"
#include "client/core/account/game_account_watch.h"
#include "client/features/account/authentication_service.h"

namespace qs::api::auth {
class IAuthApi;
}
namespace qs::utils {
class ILocalStorage;
class ITime;
}  // namespace qs::utils

namespace qs::account {

class AuthenticationService final : public Object, public IAuthenticationService {
 public:
  using Interfaces = TypeList<IAuthenticationService, api::IBearerAuthenticator>;

  AuthenticationService();

  Task<std::string> GetToken(CancellationToken cancellation) override;
  Task<std::string> GetToken(bool forceRefresh, CancellationToken cancellation) override;
  void ClearToken() override;

  // Whether a token is stored and has not expired.
  bool HasBearerToken() const;

 private:
  using Request = CompletionSource<std::string>;

  void OnPlayer(const std::shared_ptr<api::shared::IPlayer>& player);
  Task<> Send(std::shared_ptr<Request> request, CancellationToken cancellation);

  api::auth::IAuthApi& _api = Inject<api::auth::IAuthApi>();
  utils::ILocalStorage& _storage = Inject<utils::ILocalStorage>();
  utils::ITime& _time = Inject<utils::ITime>();
  account::GameAccountWatch _accounts;
  // Send owns the request, so one that is dropped without an outcome does not block later callers.
  std::weak_ptr<Request> _requestInFlight;
};

}  // namespace qs::account
