/*
 * Builds the engine request for the base class to run, then converts the finished answer into a
 * response: bytes plus text, or one typed body through the ReadContent overloads. Conversion runs
 * for failed requests too, so the asset overloads check the result first and leave their output
 * untouched on failure.
 */
#include "client/core/network/impl/typed_request_runner.h"

#include "engine/assets/bundle.h"
#include "engine/assets/bundle_content.h"
#include "engine/files/archive.h"
#include "engine/graphics/texture.h"
#include "engine/net/web_request.h"

namespace qs::network {
namespace {

api::Bytes BytesOf(const WebAnswer& answer) { return {answer.Body.begin(), answer.Body.end()}; }

}  // namespace

Task<> EngineWebRequestRunnerLegacy::RunWebRequest(CancellationToken cancellation) {
  return ExecuteWebRequest(EngineWebRequestFactory::Get(Request()), std::move(cancellation));
}

std::shared_ptr<api::Response> EngineWebRequestRunnerLegacy::ConvertResponse(const WebAnswer& answer) {
  auto response = std::make_shared<api::Response>();
  response->Bytes = BytesOf(answer);
  response->TextBody = answer.Body;
  return response;
}

// Copies the body whatever the result, so the text of an error response is kept as well.
void ReadContent(const WebAnswer& answer, std::string& text) { text = answer.Body; }

void ReadContent(const WebAnswer& answer, std::shared_ptr<Bundle>& bundle) {
  if (answer.Result != WebRequestResult::Success) return;
  try {
    auto content = std::make_unique<ArchiveContent>();
    ArchiveReader archive("the downloaded bundle", answer.Body);
    // The condition does the unpacking. The bundle is assigned only after the loop, so an archive
    // that throws halfway leaves it null.
    while (content->Unpack(archive)) {
    }
    bundle = Make<Bundle>("", std::move(content));
  } catch (const Exception&) {
  }
}

void ReadContent(const WebAnswer& answer, std::shared_ptr<Texture>& texture) {
  if (answer.Result != WebRequestResult::Success) return;
  auto decoded = Make<Texture>(1, 1);
  if (decoded->Decode(BytesOf(answer))) texture = std::move(decoded);
}

}  // namespace qs::network
