#pragma once

#include <string>

#include "api/runtime/http_client.h"
#include "base/time.h"

namespace qs::account {

// Caches the bearer token that the backends behind the gateway require. Also bound as api::IBearerAuthenticator.
class IAuthenticationService : public api::IBearerAuthenticator {
 public:
  // A token counts as expired this long before its expiry.
  TimeSpan TokenExpirationExtraGap = TimeSpan::FromMinutes(1);

  using IBearerAuthenticator::GetToken;
  // A forced refresh ignores the cached token. While a request is running, every caller joins it and shares its
  // outcome: only the first caller's cancellation counts, and it cancels them all.
  virtual Task<std::string> GetToken(bool forceRefresh, CancellationToken cancellation) = 0;
  // A running request still answers its callers, but its token is not cached and no later caller joins it.
  virtual void ClearToken() = 0;

  Task<std::string> ForceReauthenticate(CancellationToken cancellation = {}) {
    ClearToken();
    return GetToken(true, std::move(cancellation));
  }
};

}  // namespace qs::account
