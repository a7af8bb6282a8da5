#include "client/core/network/impl/restart_aware_http_client.h"

#include <algorithm>
#include <string_view>
#include <utility>

#include "base/task_threading.h"
#include "client/core/app/restart_manager.h"
#include "client/core/network/account_in_use.h"
#include "client/core/network/acting_requests.h"
#include "client/core/network/api_exception.h"
#include "client/core/network/web_request_exceptions.h"

namespace qs::network {
namespace {

// The responses that the client needs although it has restarted. Where it matters, their callers check for themselves
// whether the account is still the same.
constexpr std::string_view kNeededAfterRestart[] = {
    // The player's payment must be finished, or kept for another attempt.
    "/payments", "/payments/process_unconsumed", "/payments/adyen/payment", "/payments/adyen/details",
    // Another request may share the wait for this token.
    "/auth",
    // The link that asked for this code is used up. It often arrives while the client restarts: the player was away in
    // the browser.
    "/auth/otp",
    // It may bring the offer of a link or notification, which restarted the client.
    "/mobile_payload",
    // They change the account, which the client must then load.
    "/social_networks/connect", "/social_networks/migrate", "/platform_accounts/deactivate",
    // A native game's next event must not be sent before the response.
    "/providers/tolvar/place_bet", "/providers/tolvar/settle_bet", "/providers/tolvar/process_spin",
    "/providers/tolvar/feature_win", "/providers/tolvar/jackpot_win", "/providers/tolvar/trigger_jackpot_win"};

// Nothing that the player does changes what these fetch.
constexpr std::string_view kNeverOutdated[] = {"/auth", "/inbox/external/v1/inbox/settings", "/lobby_modules"};

constexpr int kMostFetches = 3;

// Fetches the balances. Any action responds with them too.
constexpr const char* kBalances = "/game_updates";

// Takes diamonds or items for anything that the player can buy with them.
constexpr const char* kTrade = "/trade/actions/perform";

constexpr int kNoLiveOpsEvent = 422;
// Refusals that mean the same.
constexpr struct {
  std::string_view Route;
  int ErrorCode;
} kNothingThere[] = {{"/collectables/get_collectables", 701},  // switched off
                     {"/collectables/get_collectables", 702},  // no season
                     {"/collectables/get_collectables", 703},  // no album
                     {"/reward_tower", 17000}};                // no event

// Whether the response says that there is nothing for the player now. Another fetch would end in the same way.
bool HasNothingToFetch(const api::HttpRequest& request, const std::exception_ptr& failure) {
  if (const auto* refusal = As<ApiException>(failure)) {
    return std::ranges::any_of(kNothingThere, [&](const auto& each) {
      return each.Route == request.RelativeUrl && each.ErrorCode == refusal->ErrorCode;
    });
  }
  const auto* refusal = As<WebRequestProtocolException>(failure);
  return refusal && refusal->ResponseCode == kNoLiveOpsEvent && request.Method == api::HttpMethod::Get;
}

}  // namespace

RestartAwareHttpClient::RestartAwareHttpClient() {
  _restarts.CommandsEnded += {this, &RestartAwareHttpClient::CancelWaits};
}

Task<> RestartAwareHttpClient::Send(std::shared_ptr<api::HttpRequest> request, CancellationToken cancellation) {
  const auto response = _client->Send(request, std::move(cancellation));
  Spawn(Watch(std::move(request), response));
  return response;
}

Task<std::shared_ptr<const void>> RestartAwareHttpClient::SendFor(api::AnswerType type,
                                                                  std::shared_ptr<api::HttpRequest> request,
                                                                  CancellationToken cancellation) {
  if (request->RelativeUrl == "/social_networks/migrate") _account.Doubt();
  const bool isNeededAfterRestart = std::ranges::count(kNeededAfterRestart, request->RelativeUrl) > 0;
  const bool canBeOutdated = IsCatchUpFetch(*request) && std::ranges::count(kNeverOutdated, request->RelativeUrl) == 0;
  const auto response = canBeOutdated ? Fetch(type, request, std::move(cancellation))
                                      : _client->SendFor(type, request, std::move(cancellation));
  Spawn(Watch(std::move(request), response));
  if (isNeededAfterRestart) return response;
  const auto wait = std::make_shared<Wait>();
  Spawn(Follow(wait, response));
  return wait->GetTask();
}

RestartAwareHttpClient::Response RestartAwareHttpClient::Fetch(api::AnswerType type,
                                                               std::shared_ptr<api::HttpRequest> request,
                                                               CancellationToken cancellation) {
  co_await TaskThreading::SwitchToMainThread();
  const int run = _run;
  const int& changes = ChangesOf(request->RelativeUrl);
  for (int fetches = 1;; ++fetches) {
    const int changesBefore = changes, requestsBefore = _sentRequests;
    auto response = co_await _client->SendFor(type, request, cancellation);
    // Another feature's request counts only if it began later. Otherwise the backend has usually acted already: it
    // pushes what has changed before it responds, and that often leads to this fetch. Only a trade always counts: an
    // older list could offer again what the player has just paid for.
    const bool isOutdated = changes != changesBefore || _lastAction > requestsBefore;
    if (!isOutdated || run != _run) co_return response;
    if (fetches == kMostFetches) {
      ResponseMissed(*request, /*isAwaited=*/true);
      co_return response;
    }
  }
}

// Only this coroutine owns the wait. If it is destroyed with the engine, so are the callers' coroutines.
Task<> RestartAwareHttpClient::Follow(std::shared_ptr<Wait> wait, Response response) {
  co_await TaskThreading::SwitchToMainThread();
  std::erase_if(_waits, [](const auto& each) { return each.expired(); });
  _waits.push_back(wait);
  try {
    wait->TrySetResult(co_await response);
  } catch (...) {
    wait->TrySetException(std::current_exception());
  }
}

template <class T>
Task<> RestartAwareHttpClient::Watch(std::shared_ptr<api::HttpRequest> request, Task<T> response) {
  co_await TaskThreading::SwitchToMainThread();
  const int run = _restarts.RestartAttempts();
  const int number = ++_sentRequests, gifts = ChangesOf(kBalances);
  const auto pending = _pendingRoutes.insert(request->RelativeUrl);
  co_await response.Ended();
  const bool isAwaited = run == _restarts.RestartAttempts() && !response.IsCancelled();
  _pendingRoutes.erase(pending);
  if (MayAct(*request)) Outdate(request->RelativeUrl);
  if (TakesOrGives(*request)) {
    _lastAction = request->RelativeUrl == kTrade ? ++_sentRequests : std::max(_lastAction, number);
    if (ChangesOf(kBalances) != gifts) MissBalances();
  }
  if (HasNothingToFetch(*request, response.Failure())) co_return;
  const bool isOfLaterAttempt = request->IsRepeated && MayAct(*request);
  if (response.IsFailed() || !isAwaited || isOfLaterAttempt) ResponseMissed(*request, isAwaited);
}

// The response to an action may lack a gift that was pushed meanwhile.
void RestartAwareHttpClient::MissBalances() {
  api::HttpRequest fetch;
  fetch.RelativeUrl = kBalances;
  ResponseMissed(fetch, /*isAwaited=*/true);
}

void RestartAwareHttpClient::CancelWaits() {
  ++_run;
  for (const auto& each : std::exchange(_waits, {})) {
    if (const auto wait = each.lock()) wait->TrySetCancelled();
  }
}

}  // namespace qs::network
