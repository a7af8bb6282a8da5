#pragma once

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "base/completion_source.h"
#include "client/core/network/http_client.h"
#include "client/core/network/missed_responses.h"
#include "client/core/wiring/model.h"

namespace qs::app {
class IRestartManager;
}

namespace qs::network {

class AccountInUse;

// The client that all REST clients share. A soft restart ends almost every wait for a record as cancelled: the record
// may describe another game account, and the caller belongs to the run that has ended. The request itself continues,
// because it may spend or collect something.
class RestartAwareHttpClient final : public Object,
                                     public api::IHttpClient,
                                     public IMissedResponses,
                                     public IResettable {
 public:
  RestartAwareHttpClient();

  // For requests that the former run began after the restart had torn it down.
  void Reset() override { CancelWaits(); }

  using IHttpClient::Send;
  // A restart does not end this wait, which brings no record.
  Task<> Send(std::shared_ptr<api::HttpRequest> request, CancellationToken cancellation) override;
  Task<std::shared_ptr<const void>> SendFor(api::AnswerType type, std::shared_ptr<api::HttpRequest> request,
                                            CancellationToken cancellation) override;

  void Outdate(std::string_view route) override { ++ChangesOf(route); }
  bool IsPending(std::string_view route) const override { return _pendingRoutes.contains(route); }

 private:
  using Response = Task<std::shared_ptr<const void>>;
  using Wait = CompletionSource<std::shared_ptr<const void>>;

  // Sends the request again if its response may be older than what has changed meanwhile, and would undo that.
  Response Fetch(api::AnswerType type, std::shared_ptr<api::HttpRequest> request, CancellationToken cancellation);
  Task<> Follow(std::shared_ptr<Wait> wait, Response response);
  // Reports the response if it is missed.
  template <class T>
  Task<> Watch(std::shared_ptr<api::HttpRequest> request, Task<T> response);
  void MissBalances();
  // How often the routes that begin like this one have changed something.
  int& ChangesOf(std::string_view route) { return _changes[std::string(route.substr(0, route.find('/', 1)))]; }
  void CancelWaits();

  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  AccountInUse& _account = Inject<AccountInUse>();
  const std::shared_ptr<HttpClient> _client = Make<HttpClient>();
  std::vector<std::weak_ptr<Wait>> _waits;
  std::multiset<std::string, std::less<>> _pendingRoutes;
  int _run = 0;  // changes when nobody waits any more for what was sent before
  std::map<std::string, int> _changes;
  int _sentRequests = 0;  // this numbers them
  int _lastAction = 0;    // the latest request that may have changed anything, and has ended
};

}  // namespace qs::network
