#pragma once

#include <memory>
#include <vector>

#include "base/completion_source.h"
#include "client/core/network/http_client.h"
#include "client/core/wiring/model.h"

namespace qs::network {

// The client that all REST clients share. A soft restart ends every wait for a record as cancelled: the record may
// describe another game account, and the caller belongs to the run that has ended. The request itself continues,
// because it may spend or collect something.
class RestartAwareHttpClient final : public Object, public api::IHttpClient, public IResettable {
 public:
  RestartAwareHttpClient();

  // For requests that the former run began after the restart had torn it down.
  void Reset() override { CancelWaits(); }

  using IHttpClient::Send;
  // A restart does not end this wait, which brings no record.
  Task<> Send(std::shared_ptr<api::IHttpRequest> request, CancellationToken cancellation) override {
    return _client->Send(std::move(request), std::move(cancellation));
  }
  Task<std::shared_ptr<const void>> SendFor(api::AnswerType type, std::shared_ptr<api::IHttpRequest> request,
                                            CancellationToken cancellation) override;

 private:
  using Wait = CompletionSource<std::shared_ptr<const void>>;

  Task<> Follow(std::shared_ptr<Wait> wait, api::AnswerType type, std::shared_ptr<api::IHttpRequest> request,
                CancellationToken cancellation);
  void CancelWaits();

  const std::shared_ptr<HttpClient> _client = Make<HttpClient>();
  std::vector<std::weak_ptr<Wait>> _waits;
};

}  // namespace qs::network
