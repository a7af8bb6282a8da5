/*
 * Carries data between the attribution SDK and the rest of the client. Initialize waits for init
 * data with complete settings; the first such data starts the SDK through the tracker and, if that
 * succeeds, Listen connects the handlers. From then on player records, push tokens, purchases and
 * currency codes go out to the SDK, while deep links and conversion data come in as JSON text and
 * become flat text parameters for the backend and the two link events. A deferred link is not
 * announced until the conversion data arrives.
 */
#include "client/features/marketing/tracking/impl/attribution_service.h"

#include <string_view>
#include <utility>

#include "api/init/records.h"
#include "api/shared/records.h"
#include "base/json.h"
#include "base/log/log.h"
#include "base/text.h"
#include "client/core/analytics/analytics_event_service.h"
#include "client/core/device/application_context.h"
#include "client/core/network/data_router.h"
#include "client/features/marketing/notifications_service.h"
#include "client/features/marketing/tracking/attribution_sdk.h"
#include "client/features/marketing/tracking/impl/attribution_tracker.h"
#include "client/features/payments/paid_purchase_message.h"
#include "client/features/payments/payments_service.h"
#include "client/features/payments/store/store.h"
#include "engine/waits.h"

namespace qs::marketing {

using api::init::IInitData;
using api::shared::IPlayer;
using payments::PaidPurchaseMessage;

namespace {

constexpr TimeSpan kConversionRetryInterval(5 * TimeSpan::kTicksPerSecond);

// With these, the client tells the backend about this phone. Any web page can have a link, and the parameters of links
// go to the backend in the same way, so a link must not have them: another phone would get the player's messages.
constexpr const char* kOwnNames[] = {"push_token",
                                     "push_native_popup_seen",
                                     "notification_authorization_status",
                                     "advertising_id",
                                     "advertising_tracking_enabled",
                                     "app_set_id",
                                     "app_set_scope",
                                     "app_instance_id",
                                     "currency",
                                     "utcOffset"};

// A backend may read a form's "payload[push_token]]" as "payload[push_token]", so no name may have these.
constexpr std::string_view kEndsOfNames("]\0", 2);

// The page that checks the player's age leads back by a link with this parameter. Its verdict is nobody else's
// business.
constexpr const char* kAgeCheck = "verificationId";

// Null becomes an empty text and a text loses its JSON quotes. Other values keep their JSON form,
// so 3 becomes "3" and false becomes "false".
std::string AttributeText(const Json& value) {
  if (value.IsNull()) return "";
  return value.IsText() ? value.As<std::string>() : value.ToString();
}

// Drops the whole parameter if its name has "]" or a NUL. Otherwise a name such as "push_token]"
// would pass the comparison with kOwnNames, which is exact, and the backend might still read it as
// push_token.
OrderedMap<std::string, std::string> AttributeTexts(const Json& attributes) {
  OrderedMap<std::string, std::string> texts;
  for (const auto& [key, value] : attributes.Members()) {
    if (key.find_first_of(kEndsOfNames) == key.npos) texts[key] = AttributeText(value);
  }
  return texts;
}

// Accepts one flat object. An empty text, "[]" and {"af_status": {}} throw, and as
// OnConversionData reads the data before it unsubscribes, a later readable report still counts.
OrderedMap<std::string, std::string> ReadConversionData(const std::string& text) {
  const Json data = Json::Parse(text);
  if (!data.IsObject()) throw JsonException("The conversion data is not an object");
  for (const auto& [key, value] : data.Members()) {
    if (value.IsObject() || value.IsArray()) throw JsonException("The conversion data is not flat: " + key);
  }
  return AttributeTexts(data);
}

}  // namespace

void AttributionService::Initialize() { _dataRouter.Subscribe<IInitData>({this, &AttributionService::OnInitData}); }

// Incomplete settings leave the subscription in place, so later init data can still start the SDK.
void AttributionService::OnInitData(const std::shared_ptr<IInitData>& data) {
  const auto settings = data->Settings ? data->Settings->Appsflyer : nullptr;
  if (!settings || settings->DeveloperKey.empty() || settings->AppId.empty()) {
    return Log::Info(this, "Appsflyer is not initialised. Check configuration: {0}",
                     settings ? "app id \"" + settings->AppId + '"' : "none");
  }
  Log::Info(this, "Appsflyer settings {0}, reports events: {1}", settings->AppId, settings->EventReportingEnabled);
  _dataRouter.Unsubscribe<IInitData>({this, &AttributionService::OnInitData});  // the SDK starts once
  // The handlers are connected after a successful start, because the tracker's other calls need
  // one.
  if (!_tracker.Start(*settings)) return Log::Info(this, "Tracker is null!");
  // The player's record may have come before Listen subscribes to it, so the first user id is
  // taken from the init data.
  OnPlayer(data->User);
  Listen();
  // A token that was registered before Listen raised its event unheard, so the current one is sent
  // here.
  SendPushToken();
}

void AttributionService::Listen() {
  _sdk.DeepLinkResolved += {this, &AttributionService::OnDeepLinkResolved};
  _sdk.AppOpenAttributionReceived += {this, [this](const auto&) { Log::Debug(this, "OnAppOpenAttribution"); }};
  _sdk.AppOpenAttributionFailed +=
      {this, [this](const std::string& error) { Log::Warn(this, "OnAppOpenAttributionFailure {0}", error); }};
  _sdk.ConversionDataReceived += {this, &AttributionService::OnConversionData};
  _sdk.ConversionDataFailed += {this, &AttributionService::OnConversionDataFailed};
  _dataRouter.Subscribe<IPlayer>({this, &AttributionService::OnPlayer});
  _notifications.Registered += {this, [this](const auto&, const auto&) { SendPushToken(); }};
  _dataRouter.Subscribe<const PaidPurchaseMessage>({this, &AttributionService::OnPaid});
  auto& store = _payments.StoreReader();
  store.CurrencyCodeUpdated += {this, [this, &store] { _tracker.SetCurrencyCode(store.CurrencyCode()); }};
}

void AttributionService::OnPlayer(const std::shared_ptr<IPlayer>& player) {
  const std::string userId = player ? player->PlatformAccountId.value_or("") : "";
  // An empty id leaves _userId alone. The exchange stores the new id and compares the old one with
  // it, so the ids 7, 7, 8 make two calls, for 7 and for 8.
  if (userId.empty() || std::exchange(_userId, userId) == userId) return;  // a record comes with each round
  Log::Info(this, "Update tracking user id");
  _tracker.SetUserId(userId);
}

void AttributionService::SendPushToken() { _tracker.SetPushToken(_notifications.RawDeviceToken()); }

void AttributionService::OnPaid(const std::shared_ptr<const PaidPurchaseMessage>& purchase) {
  Log::Info(this, "Track payment");
  if (!purchase->Amount.empty()) return _tracker.TrackPayment(purchase->Currency, purchase->Amount, 1);
  Log::Warn(this, "Product not found for id {0}. Will not track to Apps Flyer", purchase->ProductId);
}

void AttributionService::OnDeepLinkResolved(const std::string& text) {
  const Json result = Json::Parse(text);
  const std::string status = result["status"].Or("");
  if (status != "FOUND") return Log::Debug(this, "OnDeepLinkReceived DeepLinkStatus {0}", status);

  const Json& link = result["deepLink"];
  const Json& click = link["click_event"];
  // If click_event is an object, its members are the parameters and the fields beside it are left
  // out.
  DeepLinkInfo info{AttributeTexts(click.IsObject() ? click : link)};
  // Leaves before _lastLink changes, so LastReceivedDeepLink, the backend and the listeners do not
  // see the verdict.
  if (info.DeepLinks.contains(kAgeCheck)) return;
  _lastLink = std::move(info);
  for (const char* each : kOwnNames) _lastLink->DeepLinks.erase(each);
  // Read from the link itself, even if the parameters come from click_event. The value may be a
  // boolean or a text: true and "True" both count, and a missing one does not.
  _isLastLinkDeferred = EqualsIgnoreCase(AttributeText(link["is_deferred"]), "true");
  Log::Debug(this, "OnDeepLinkReceived with {0} parameters, deferred: {1}", _lastLink->DeepLinks.size(),
             _isLastLinkDeferred);
  if (device::IsApple(_application.Platform())) _analytics.SendMobilePayload(_lastLink->DeepLinks).Ignore();
  if (!_isLastLinkDeferred) DeepLinkReceived(*_lastLink);
}

void AttributionService::OnConversionData(const std::string& text) {
  auto data = ReadConversionData(text);
  Log::Debug(this, "OnDidReceiveConversionData");
  // Once is enough: the SDK reports data or a failure again whenever the client returns to the foreground.
  _sdk.ConversionDataReceived -= {this, &AttributionService::OnConversionData};
  _sdk.ConversionDataFailed -= {this, &AttributionService::OnConversionDataFailed};

  data["is_conversion_data"] = "true";
  if (const std::string id = _tracker.InstallationId(); !id.empty()) data["appsflyer_device_id"] = id;
  // The coroutine gets a copy, as it may still be retrying after data is moved into the event
  // below.
  Spawn(SendConversionData(data));
  if (_isLastLinkDeferred) DeferredDeepLinkReceived(DeepLinkInfo{std::move(data)});
}

void AttributionService::OnConversionDataFailed(const std::string& error) {
  Log::Warn(this, "OnDidReceiveConversionDataWithError {0}", error);
}

// Sends until one request succeeds, with no limit on the attempts. If the first two requests fail
// at once, the three go out at about 0, 5 and 10 seconds.
Task<> AttributionService::SendConversionData(OrderedMap<std::string, std::string> data) {
  while (true) {
    const Task<> request = _analytics.SendMobilePayload(data, "appsflyer");
    co_await request.Ended();
    if (!request.Failure()) co_return;
    request.Ignore();
    co_await Delay(kConversionRetryInterval);
  }
}

}  // namespace qs::marketing
