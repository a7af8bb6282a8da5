/*
 * Writes a log entry whenever a registered connection changes its state. The connection's event
 * leads to Log, which writes a headline and appends the details that suit the state: what was
 * sent, what came back, or the exception. Bodies and the values of secret names are masked before
 * they get into the text.
 */
#include "base/enum_name.h"
#include "client/core/network/http_connection.h"
#include "client/core/network/request_monitor.h"
#include "client/core/network/secret_mask.h"
#include "client/core/network/web_request_connection_factory.h"
#include "engine/log/engine_log.h"

namespace qs::network {
namespace {

// An absent list adds nothing, while an empty one still adds its title with a count of 0.
void AddList(std::string& text, const char* title, const std::optional<api::NameValues>& values) {
  if (!values) return;
  text += title + std::to_string(values->size()) + "\n";
  for (const auto& [name, value] : *values) text += name + ": " + (IsSecret(name) ? kMask : value) + "\n";
}

std::string WhatWasSent(const api::HttpRequest& request) {
  std::string text = "Request body: " + MaskSecrets(request.Body) + "\n";
  AddList(text, "Request headers: ", request.Headers());
  AddList(text, "Request query parameters: ", request.QueryParameters());
  return text;
}

std::string WhatCameBack(const HttpConnection& request) {
  const std::string* body = BodyOf<std::string>(request.Response().get());
  // A response without a text body adds nothing to the headline.
  return body ? "Response body: " + MaskSecrets(*body) : "";
}

std::string Details(const HttpConnection& request) {
  switch (request.State()) {
    case HttpRequestState::InProgress:
      return WhatWasSent(request.Request());
    case HttpRequestState::Complete:
      return WhatCameBack(request);
    case HttpRequestState::Failed:
      return "Exception: " + FullTextOf(request.Exception());
    // The other states, such as Canceled, are logged with the headline only.
    default:
      return "";
  }
}

}  // namespace

void EngineLoggerRequestMonitor::RegisterRequest(HttpConnection& request) {
  // IsEnabled is read at every change, not at registration, so switching it also affects
  // connections that are already registered. The handler holds the connection by reference, and
  // that connection's own event calls it.
  request.StateChanged += {this, [this, &request] {
                             if (IsEnabled) Log(request);
                           }};
}

void EngineLoggerRequestMonitor::Log(const HttpConnection& request) const {
  const std::string& url = request.Request().Url;
  // Cutting at '?' keeps query values out of the headline; the details list them with masking.
  // Without a '?', find returns npos and substr keeps the whole URL.
  const std::string headline = "Request " + url.substr(0, url.find('?')) + " state changed to " +
                               EnumName(request.State()) + " " + std::to_string(request.CurrentAttempt()) + "\n";
  const bool isFailure = request.State() == HttpRequestState::Failed;
  WriteToEngineLog(isFailure ? LogKind::Warning : LogKind::Log, headline + Details(request));
}

}  // namespace qs::network
