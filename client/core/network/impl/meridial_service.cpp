/*
 * Runs the session with the main backend. Init installs an account if there is none, fetches the
 * init data and publishes it; GameUpdateCall does the same for later updates. Either response goes
 * to the data router part by part and then as a whole, so a subscriber of the whole comes after
 * those of the parts. The API token is held both in the application context and in the HTTP
 * configuration, and the two have to be kept in step.
 */
#include "client/core/network/impl/meridial_service.h"

#include "api/bonuses/records.h"
#include "api/init/client.h"
#include "api/payments/records.h"
#include "api/shared/records.h"
#include "client/core/device/application_context.h"
#include "client/core/device/device_data_provider.h"
#include "client/core/network/version_required_exception.h"
#include "client/core/utils/timing/time.h"
#include "engine/engine.h"

namespace qs::network {

using namespace api::init;

namespace {

constexpr TimeSpan kLongestWait{10 * TimeSpan::kTicksPerSecond};

// Only differences count. The engine's time stands still while the player is away.
TimeSpan TimeAway() {
  // If 60 seconds pass on the wall clock between two calls while the engine counts only 15, the
  // second result is 45 seconds larger.
  return DateTime::UtcNow() - DateTime::kUnixEpoch - TimeSpan::FromSeconds(Engine::Current().Time().RealSinceStart);
}

// Passes silently when the version or its Required entry is absent.
void RequireNoUpdate(const std::shared_ptr<const InstallDataVersion>& version) {
  if (version && version->Required) throw VersionRequiredException(version->Required);
}

// These overloads choose the type under which each part of a response is published.
template <class T>
void Publish(IDataRouterService& router, const std::shared_ptr<const T>& record) {
  router.Publish<const T>(record);
}
template <class T>
void Publish(IDataRouterService& router, const RecordList<T>& records) {
  router.Publish<RecordList<T>>(records);
}
// As a non-template, this overload wins over the one for lists above, so the items are published
// under their interface type. Subscribers to RecordList<IAllocatedItem> would otherwise not get
// them.
void Publish(IDataRouterService& router, const RecordList<api::shared::AllocatedItem>& items) {
  router.Publish<RecordList<api::shared::IAllocatedItem>>({items.begin(), items.end()});
}

}  // namespace

Task<std::shared_ptr<IInitData>> MeridialService::Init(std::string host, std::string version, std::string client,
                                                       Payload payload, CancellationToken cancellation) {
  if (client.empty()) client = AsString(_context.Platform());
  // Has to precede Install, which may send the first request to this host.
  _configuration.SetBaseUrl(host + "/api");
  if (!IsInstalled()) co_await Install(version, client, cancellation);
  // Read only after the installation, which may just have stored a new token. A missing token
  // becomes an empty key.
  _configuration.AddApiKey(kApiToken, _context.ApiToken().value_or(""));

  // The payload is this call's own copy, so the caller's is untouched. An "api_version" that it
  // already holds is overwritten.
  payload["api_version"] = "2";
  // The two readings enclose the request. If the player was away for 30 seconds in between, the
  // limit of 10 is exceeded and the whole Init runs again; after 5 seconds the answer is used. The
  // parameters are not moved from, because the repetition needs them.
  const TimeSpan awayBefore = TimeAway();
  const auto data = co_await _initApi.Init(version, client, payload, cancellation);
  // The response has waited for the player's return, so it tells an old time.
  if (TimeAway() - awayBefore > kLongestWait) co_return co_await Init(host, version, client, payload, cancellation);
  // Both checks come before anything is published, so a rejected response leaves no subscriber
  // with half of the data.
  RequireNoUpdate(data->VarVersion);
  if (!data->Settings) throw InvalidOperationException("The init data has no settings.");

  // The clock is set first, so that subscribers to the parts already see the new server time.
  _serverTime.Resync(data->Settings->ServerTime);
  PublishParts(*data);
  _dataRouter.Publish<IInitData>(data);
  co_return data;
}

bool MeridialService::IsInstalled() const {
  // Both are required. With a token but no cookie, Init installs again, and Install then sends the
  // known token along.
  return !_context.ApiToken().value_or("").empty() && _context.HasInstallCookie();
}

Task<> MeridialService::Install(std::string version, std::string client, CancellationToken cancellation) {
  const auto& device = _context.Device();
  InstallRequest request;
  request.VarClient = client;
  request.VarVersion = version;
  request.DeviceId = device.DeviceId();
  request.DeviceIdThree = device.ThirdDeviceId();
  request.DeviceOs = device.DeviceOs();
  request.DeviceHighLevel = device.DeviceHighLevel();
  request.Language = device.SystemLanguage();
  request.KnownDeletedUser = _context.IsApiTokenKnownOnStartup() ? "true" : "false";
  request.ApiToken = _context.ApiToken();

  const auto installed = co_await _initApi.Install(request, cancellation);
  // Checked before the user, so that a required update is reported even if the response has no
  // user.
  RequireNoUpdate(installed->VarVersion);
  if (!installed->User) throw InvalidOperationException("The install data has no user.");
  // This stores the token only in the context; Init copies it to the HTTP configuration
  // afterwards.
  _context.SetApiToken(installed->User->ApiToken);
}

// Order matters: a subscriber of one part may rely on the parts published before it.
void MeridialService::PublishParts(const IInitData& data) {
  // The settings must be present here. Init has checked that before the call.
  const ISettings& settings = *data.Settings;
  PublishPresent(data.AbTesting);
  PublishPresent(settings.FeatureFlags);
  PublishPresent(data.User);
  PublishPresent(data.Bonuses);
  PublishPresent(data.UpsaleWheelMultipliers);
  PublishPresent(data.GameCategories);
  PublishPresent(data.JackpotsTemplates);
  PublishPresent(data.JackpotsWins);
  PublishPresent(data.AccountStatus);
  PublishPresent(data.Levels);
  PublishPresent(data.Settings);
  PublishPresent(data.Tutorial);
  PublishPresent(data.CommonAssets);
  PublishPresent(data.Themes);
  PublishPresent(data.LobbyComponentsJson);
  PublishPresent(data.AllocatedItems);
  PublishPresent(data.DripPackages);
  PublishPresent(settings.Jackpots);
  PublishPresent(settings.Websocket);
  PublishPresent(settings.Crm);
  PublishPresent(settings.Tolvar);
  // Subscribers to the bonuses are therefore called twice for each Init, with the same data.
  PublishPresent(data.Bonuses);  // again, now that everything they refer to is known
  PublishPresent(settings.Timeout);
  PublishPresent(settings.Payments);
  PublishPresent(settings.Appsflyer);
  PublishPresent(settings.Intercomio);
  PublishPresent(settings.GameUpdates);
}

Task<std::shared_ptr<IGameUpdate>> MeridialService::GameUpdateCall(GameUpdateRequest request,
                                                                   CancellationToken cancellation) {
  // The fields are passed by position, so their order has to follow the signature of the API
  // method.
  const auto update = co_await _initApi.GameUpdateCall(
      request.GlobalVault, request.User, request.Bonuses, request.Jackpots, request.GameCategories, request.Levels,
      request.GameId, request.UncollectedRewards, request.AllocatedItems, request.PiggyBank, request.BonusTypes,
      request.ProgressionMeter, cancellation);
  PublishParts(*update);
  _dataRouter.Publish<IGameUpdate>(update);
  co_return update;
}

// Parts that the backend left out are skipped, so their subscribers are not told anything.
void MeridialService::PublishParts(const IGameUpdate& update) {
  PublishPresent(update.User);
  PublishPresent(update.JackpotsUpdate);
  PublishPresent(update.Bonuses);
  PublishPresent(update.GameCategories);
  PublishPresent(update.GlobalVault);
  PublishPresent(update.UncollectedRewards);
  PublishPresent(update.AllocatedItems);
  PublishPresent(update.Levels);
  PublishPresent(update.ProgressionMeterRewards);
}

template <class Part>
void MeridialService::PublishPresent(const Part& part) {
  if (!part) return;
  // An optional is unwrapped, while a shared pointer, which has no has_value, is passed on as it
  // is. An optional that holds an empty list counts as present and is published.
  if constexpr (requires { part.has_value(); }) {
    Publish(_dataRouter, *part);
  } else {
    Publish(_dataRouter, part);
  }
}

Task<> MeridialService::DeactivatePlatformAccount(CancellationToken cancellation) {
  // Remembered before the request, because the key may have been replaced by the time the answer
  // arrives.
  const std::string deactivated = _configuration.GetApiKey(kApiToken);
  // If this throws, the token stays as it was.
  co_await _initApi.DeactivatePlatformAccount(cancellation);
  // A restart may have installed a new account meanwhile. Without its token, that account would be lost.
  const std::string current = _context.ApiToken().value_or("");
  // If token A was deactivated and the context now holds B, B is kept. If the context holds none,
  // the reset still clears the key in the configuration.
  if (current.empty() || current == deactivated) ResetApiToken();
}

void MeridialService::ResetApiToken() {
  // Without a token IsInstalled returns false, so the next Init installs an account.
  _context.SetApiToken(std::nullopt);
  _configuration.AddApiKey(kApiToken, "");
}

}  // namespace qs::network
