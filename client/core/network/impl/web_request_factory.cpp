/*
 * Translates an API request into an engine request: the URL with its query parameters, the method,
 * the headers and at most one kind of body. RawBody takes precedence over Body, and Body over form
 * parameters. What loses is dropped with a warning, not an error.
 */
#include "client/core/network/acting_requests.h"
#include "client/core/network/web_request_runner.h"
#include "engine/log/engine_log.h"
#include "engine/net/web_form.h"
#include "engine/net/web_request.h"

namespace qs::network {
namespace {

// The string serves as a byte buffer here. It is built from a range, so zero bytes do not cut it
// short.
std::string TextOf(const api::Bytes& bytes) { return std::string(bytes.begin(), bytes.end()); }

void Warn(const char* text) { WriteToEngineLog(LogKind::Warning, text); }

void SetForm(const api::HttpRequest& request, WebRequest& webRequest) {
  WebForm form;
  for (const auto& [name, value] : request.FormParameters().value_or(api::NameValues())) form.AddField(name, value);
  for (const auto& [name, content] : request.FileParameters().value_or(api::FileParameters())) {
    // A file without content is still added, as an empty one.
    form.AddFile(name, TextOf(content.value_or(api::Bytes())));
  }
  WebForm::Encoded encoded = form.Encode();
  if (!encoded.Body.empty()) webRequest.Body = std::move(encoded.Body);
  // The encoding determines these headers. They are set after the request's own, which Get has
  // copied by now.
  for (const auto& [name, value] : encoded.Headers) webRequest.Headers.Set(name, value);
}

void SetBody(const api::HttpRequest& request, WebRequest& webRequest) {
  // A request with all three kinds sends RawBody and logs two warnings; one with Body and form
  // parameters sends Body and logs one.
  if (request.HasRawBody()) {
    webRequest.Body = TextOf(*request.RawBody);
    if (request.HasBody()) Warn("Request has Body and RawBody. Only RawBody will be used in this case!");
    if (request.HasFormParameters()) {
      Warn("Request has FormParameters and RawBody. Only RawBody will be used in this case!");
    }
  } else if (request.HasBody()) {
    webRequest.Body = request.Body;
    if (request.HasFormParameters()) {
      Warn("Request has FormParameters and Body. Only Body will be used in this case!");
    }
  } else if (request.HasFormParameters()) {
    SetForm(request, webRequest);
  }
}

}  // namespace

std::unique_ptr<WebRequest> EngineWebRequestFactory::Get(const api::HttpRequest& request) {
  auto webRequest = std::make_unique<WebRequest>(
      api::UrlHelper::ConvertToUrlWithQueryParameters(request.Url, request.QueryParameters()), request.Method);
  for (const auto& [name, value] : request.Headers().value_or(api::NameValues())) webRequest->Headers.Set(name, value);
  SetBody(request, *webRequest);
  webRequest->HasEffects = MayAct(request);
  return webRequest;
}

}  // namespace qs::network
