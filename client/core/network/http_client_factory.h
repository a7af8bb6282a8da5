/*
 * Builds HTTP clients from one shared serializer and a choice of connection factories. Clients
 * created without arguments, including those inside promise clients, use the connection factory
 * chosen at construction. A client created with its own time-out and attempt count gets a new one,
 * so its limits do not affect the others.
 */
#pragma once

#include <memory>

#include "base/container.h"
#include "base/time.h"
#include "client/core/network/json_serializer.h"
#include "client/core/network/promise_http_client.h"
#include "client/core/network/web_request_connection_factory.h"

namespace qs::network {

// Creates clients for servers other than the main backend. They do not translate the main backend's errors.
class HttpClientFactory final : public Object {
 public:
  explicit HttpClientFactory(std::shared_ptr<const IJsonSerializer> serializer = InjectShared<IJsonSerializer>(),
                             std::shared_ptr<EngineWebRequestConnectionFactory> connections =
                                 InjectShared<EngineWebRequestConnectionFactory>())
      : _serializer(std::move(serializer)), _connections(std::move(connections)) {}
  // The count of 1 allows a single attempt, so clients that this instance creates without
  // arguments never repeat a request.
  HttpClientFactory(std::shared_ptr<const IJsonSerializer> serializer, TimeSpan timeOut)
      : HttpClientFactory(std::move(serializer), CreateDefaultConnectionFactory(timeOut, 1)) {}

  std::shared_ptr<api::IHttpClient> Create() const { return CreateOver(_connections); }
  // attemptCount includes the first attempt. The time-out counts only while no data arrives.
  std::shared_ptr<api::IHttpClient> Create(TimeSpan timeOut, int attemptCount) const {
    // With an attemptCount of 3, a failing request can be sent once and repeated twice.
    return CreateOver(CreateDefaultConnectionFactory(timeOut, attemptCount));
  }
  std::shared_ptr<PromiseHttpClient> CreatePromiseHttpClient() const { return Make<PromiseHttpClient>(Create()); }

  // Must stay static, because the delegating constructor calls it before the object's members
  // exist.
  static std::shared_ptr<EngineWebRequestConnectionFactory> CreateDefaultConnectionFactory(TimeSpan timeOut,
                                                                                           int attemptCount);

 private:
  std::shared_ptr<api::IHttpClient> CreateOver(std::shared_ptr<EngineWebRequestConnectionFactory> connections) const;

  const std::shared_ptr<const IJsonSerializer> _serializer;
  const std::shared_ptr<EngineWebRequestConnectionFactory> _connections;
};

}  // namespace qs::network
