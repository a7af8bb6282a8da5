/*
 * Hands out the stored bearer token while it is valid and otherwise fetches a new one.
 * _requestInFlight ties the methods together: GetToken sets it, Send compares its own request with
 * it before storing a token, and ClearToken resets it so that a late response is not stored. A
 * player record of another game account clears the token as well.
 */
#include "client/features/account/impl/authentication_service.h"

#include <utility>

#include "api/auth/client.h"
#include "api/auth/records.h"
#include "api/shared/records.h"
#include "client/core/network/data_router.h"
#include "client/core/utils/local_storage.h"
#include "client/core/utils/timing/time.h"

namespace qs::account {
namespace {

constexpr const char* kTokenKey = "jwt_token";  // LocalStorage enciphers the value of this key
// In Unix seconds, as HasBearerToken reads it.
constexpr const char* kExpiryKey = "jwt_expiry";

}  // namespace

AuthenticationService::AuthenticationService() {
  Inject<network::IDataRouterService>().Subscribe<api::shared::IPlayer>({this, &AuthenticationService::OnPlayer});
}

void AuthenticationService::OnPlayer(const std::shared_ptr<api::shared::IPlayer>& player) {
  if (_accounts.HasChanged(*player)) ClearToken();
}

Task<std::string> AuthenticationService::GetToken(CancellationToken cancellation) {
  return GetToken(false, std::move(cancellation));
}

Task<std::string> AuthenticationService::GetToken(bool forceRefresh, CancellationToken cancellation) {
  // Comes before the look at forceRefresh, so a forced refresh also joins a running request. The
  // lock gives null once Send has let go of its request.
  if (const auto running = _requestInFlight.lock(); running && !running->IsDone()) return running->GetTask();
  if (!forceRefresh && HasBearerToken()) return Task<std::string>::FromResult(_storage.GetString(kTokenKey, ""));

  const auto request = std::make_shared<Request>();
  // Has to be set before Send is spawned. Otherwise a Send that got its response at once would not
  // find its own request here and would not store the token.
  _requestInFlight = request;
  Spawn(Send(request, std::move(cancellation)));
  return request->GetTask();
}

Task<> AuthenticationService::Send(std::shared_ptr<Request> request, CancellationToken cancellation) {
  try {
    // Inside the try, so that an early cancellation reaches the waiting callers through the
    // request instead of ending in the spawned task.
    cancellation.ThrowIfCancelled();
    const auto response = co_await _api.Authenticate(cancellation);
    // After ClearToken, the response may belong to the former account.
    if (request == _requestInFlight.lock()) {
      _storage.SetString(kTokenKey, response->Token);
      _storage.SetInt(kExpiryKey, response->Expiry);
      _storage.Save();
    }
    request->TrySetResult(response->Token);
  } catch (...) {
    request->TrySetException(std::current_exception());
  }
}

void AuthenticationService::ClearToken() {
  _requestInFlight.reset();
  _storage.DeleteKey(kTokenKey);
  _storage.DeleteKey(kExpiryKey);
}

bool AuthenticationService::HasBearerToken() const {
  const auto expiry = _storage.TryGetInt(kExpiryKey);
  // A token that cannot be deciphered, for example in a backup from another device, reads as empty.
  if (!expiry || _storage.GetString(kTokenKey, "").empty()) return false;
  // With the gap of one minute, a token that expires at 12:00:00 is valid until just before
  // 11:59:00.
  return _time.Now() < DateTime::FromUnixSeconds(*expiry) - TokenExpirationExtraGap;
}

}  // namespace qs::account
