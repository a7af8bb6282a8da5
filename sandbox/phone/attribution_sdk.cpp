/*
 * Holds the link that opened the client until the client has started the SDK, then reports it as
 * JSON through DeepLinkResolved. OpenLink and Start can come in either order: a link that comes
 * first waits in _link, and one that comes after the start is posted to the main thread.
 * SetCustomerUserId and SendEvent record what the client reports, unless FailsCalls makes them
 * throw.
 */
#include "sandbox/phone/attribution_sdk.h"

#include <utility>

#include "base/exception.h"
#include "base/json.h"
#include "base/main_thread.h"
#include "base/text.h"
#include "engine/device/device.h"
#include "engine/net/url.h"
#include "engine/platform.h"

namespace qs::sandbox {
namespace {

JsonObject ParametersOf(const std::string& link) {
  const auto url = Url::Parse(link);
  JsonObject parameters;
  for (const std::string& each : Split(url ? url->Query : "", '&')) {
    const std::size_t end = each.find('=');
    // Splitting comes before unescaping, so "a=b%3Dc" gives the value "b=c" for "a". A part
    // without "=" is dropped, and the last of several equal names wins.
    if (end != each.npos) parameters[UnescapeUrl(each.substr(0, end))] = UnescapeUrl(each.substr(end + 1));
  }
  return parameters;
}

}  // namespace

void AttributionSdk::OpenLink(const std::string& url) {
  _link = url;
  if (_isStarted) MainThread::Post({this, &AttributionSdk::TellLink});
}

void AttributionSdk::TellLink() {
  // Taking the link out makes sure that it is told only once.
  const std::string link = std::exchange(_link, {});
  const Json result = link.empty() ? JsonObject{{"status", "NOT_FOUND"}}
                                   : JsonObject{{"status", "FOUND"}, {"deepLink", ParametersOf(link)}};
  DeepLinkResolved(result.ToString());
}

bool AttributionSdk::Start(const Options&) {
  _isStarted = true;
  MainThread::Post({this, [this] {
                      TellLink();
                      ConversionDataReceived(R"({"af_status": "Organic"})");  // no advertisement has led here
                    }});
  return true;
}

void AttributionSdk::CheckCall() const {
  if (FailsCalls) throw Exception("The attribution is out of order");
}

void AttributionSdk::SetCustomerUserId(const std::string& userId) {
  CheckCall();
  UserId = userId;
}

void AttributionSdk::SetCurrencyCode(const std::string&) { CheckCall(); }

std::string AttributionSdk::InstallationId() {
  CheckCall();
  return "attribution-" + Platform::Get<IDevice>().Facts.UniqueId;
}

void AttributionSdk::SendEvent(const std::string& name, const OrderedMap<std::string, std::string>& values) {
  CheckCall();
  Reports.push_back({name, values});
}

void AttributionSdk::SetUninstallToken(const std::string&) { CheckCall(); }

}  // namespace qs::sandbox
