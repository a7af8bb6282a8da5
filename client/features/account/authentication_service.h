#pragma once

#include <string>

#include "api/runtime/http_client.h"

namespace qs::account {

// Caches the bearer token that the backends behind the gateway require. Also bound as api::IBearerAuthenticator.
class IAuthenticationService : public api::IBearerAuthenticator {
 public:
  using IBearerAuthenticator::GetToken;
  // A forced refresh ignores the cached token.
  virtual Task<std::string> GetToken(bool forceRefresh, CancellationToken cancellation) = 0;
  virtual void ClearToken() = 0;

  Task<std::string> ForceReauthenticate(CancellationToken cancellation = {}) {
    ClearToken();
    return GetToken(true, std::move(cancellation));
  }
};

}  // namespace qs::account
