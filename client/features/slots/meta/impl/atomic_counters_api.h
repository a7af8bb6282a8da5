#pragma once

#include <memory>
#include <string>

#include "api/meta/forward.h"
#include "base/cancellation.h"
#include "base/container.h"
#include "base/task.h"
#include "client/core/network/web_request_connection_factory.h"

namespace qs::account {
class IAuthenticationService;
}

namespace qs::slots {

// Reads counters from the meta service, which is separate from the main backend and requires a bearer token.
class AtomicCountersApi final : public Object {
 public:
  std::string HostUrl;  // empty until the init data arrives

  // Never returns null. An unknown key fails with a WebRequestProtocolException with status 404.
  Task<std::shared_ptr<api::meta::ICounterResponseDto>> GetCounterValue(std::string key,
                                                                        CancellationToken cancellation = {});

 private:
  network::EngineWebRequestConnectionFactory& _connections = Inject<network::EngineWebRequestConnectionFactory>();
  account::IAuthenticationService& _authentication = Inject<account::IAuthenticationService>();
};

}  // namespace qs::slots
