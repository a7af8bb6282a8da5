/*
 * Checks a request, hands it to the platform's transport as a WebTransfer and reads the answer
 * back from there. The transfer is shared with the transport, and its presence marks the request
 * as sent.
 */
#include "engine/net/web_request.h"

#include "base/exception.h"
#include "engine/net/web_transport.h"
#include "engine/platform.h"

namespace qs {
namespace {

// Headers may contain text from a server, and a line break in it would inject further headers.
void CheckLines(const OutgoingRequest& request) {
  const auto isLine = [](const std::string& text) {
    // The explicit length keeps the null character in the set; a plain literal would end before
    // it.
    return text.find_first_of(std::string_view("\r\n\0", 3)) == std::string::npos;
  };
  if (!isLine(request.Method)) throw ArgumentException("The method of a request holds a line break");
  for (const auto& [name, value] : request.Headers) {
    if (!isLine(name) || !isLine(value)) throw ArgumentException("Header \"" + name + "\" holds a line break");
  }
}

}  // namespace

WebRequest::WebRequest(std::string url, std::string method)
    : OutgoingRequest{.Url = std::move(url), .Method = std::move(method)} {}

void WebRequest::Send() {
  if (_transfer) throw InvalidOperationException("The request was sent already");
  // Runs before _transfer is set, so a rejected request can be corrected and sent again.
  CheckLines(*this);
  IWebTransport& transport = Platform::Get<IWebTransport>();
  // The transfer gets copies, so later changes to the request's fields do not reach it.
  _transfer = std::make_shared<WebTransfer>(*this, Target);
  transport.Send(_transfer);
}

void WebRequest::Abort() {
  if (_transfer) _transfer->Abort();
}

const WebAnswer& WebRequest::Answer() const {
  static const WebAnswer none;
  return _transfer ? _transfer->Answer() : none;
}

void WebRequest::WaitUntilDone() {
  if (!_transfer) throw InvalidOperationException("The request was not sent yet");
  Platform::Get<IWebTransport>().Finish(*_transfer);
}

}  // namespace qs
