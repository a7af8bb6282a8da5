/*
 * Declares the client that turns a generated request into a connection run, a parsed answer or a
 * translated exception. Connections, parsing and error translation are left to three
 * collaborators, which come from the container unless the caller passes others. Send serves
 * requests without a typed answer, and SendFor those with one.
 */
#pragma once

#include <memory>
#include <string>

#include "api/runtime/http_client.h"
#include "base/container.h"
#include "client/core/network/exception_factory.h"
#include "client/core/network/json_serializer.h"
#include "client/core/network/web_request_connection_factory.h"

namespace qs::network {

// Sends the requests of all generated clients. May be called on any thread. Responses are parsed on a worker thread and
// delivered on the main thread.
class HttpClient final : public Object, public api::IHttpClient {
 public:
  explicit HttpClient(std::shared_ptr<EngineWebRequestConnectionFactory> connections =
                          InjectShared<EngineWebRequestConnectionFactory>(),
                      std::shared_ptr<const IJsonSerializer> serializer = InjectShared<IJsonSerializer>(),
                      std::shared_ptr<IExceptionFactory> exceptions = InjectShared<IExceptionFactory>())
      : _connections(std::move(connections)), _serializer(std::move(serializer)), _exceptions(std::move(exceptions)) {}

  using IHttpClient::Send;
  // This override would hide any other Send overloads of the base class, so the using declaration
  // above has to stay.
  Task<> Send(std::shared_ptr<api::HttpRequest> request, CancellationToken cancellation = {}) override;
  // The answer's static type is erased, so the caller must cast the pointer back to the type that
  // it described in the first argument.
  Task<std::shared_ptr<const void>> SendFor(api::AnswerType type, std::shared_ptr<api::HttpRequest> request,
                                            CancellationToken cancellation) override;

 private:
  using Response = std::shared_ptr<const api::Response>;

  Task<Response> Run(std::shared_ptr<api::HttpRequest> request, CancellationToken cancellation);
  // The name and the response are taken by value because the task can outlive the caller's
  // variables. Rethrow can borrow them, since it ends before its caller continues.
  Task<std::shared_ptr<const void>> ParseResponse(api::AnswerType type, std::string methodName, Response response,
                                                  CancellationToken cancellation);
  [[noreturn]] void Rethrow(const std::string& methodName, const api::Response* response) const;

  // These pointers are set once, so calls on different threads can read them without a lock. That
  // says nothing about the objects behind them.
  const std::shared_ptr<EngineWebRequestConnectionFactory> _connections;
  const std::shared_ptr<const IJsonSerializer> _serializer;
  const std::shared_ptr<IExceptionFactory> _exceptions;
};

}  // namespace qs::network
