#pragma once

#include <string>

#include "api/runtime/http_client.h"

namespace qs::account {

// Keeps the bearer token that the backends behind the gateway want. Bound as api::IBearerAuthenticator too.
class IAuthenticationService : public api::IBearerAuthenticator {
 public:
  using IBearerAuthenticator::GetToken;
  // A forced refresh passes over the token that is kept.
  virtual Task<std::string> GetToken(bool forceRefresh, CancellationToken cancellation) = 0;
  virtual void ClearToken() = 0;

  Task<std::string> ForceReauthenticate(CancellationToken cancellation = {}) {
    ClearToken();
    return GetToken(true, std::move(cancellation));
  }
};

}  // namespace qs::account
