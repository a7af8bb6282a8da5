/*
 * Runs one opening of an event from the first server call to the release of its assets. Run
 * fetches the event, loads package and catalog side by side, starts the game and then waits on
 * _left. A request from the home screen completes that wait, while Close cancels it; both go
 * through End, which takes effect only once. End cancels the shared token, tells the game, and
 * removes the objects, and Release frees the rest a frame later.
 */
#include "client/features/liveops/runtime/impl/event_runtime.h"

#include <utility>

#include "api/event_server/records.h"
#include "api/payments/client.h"
#include "api/payments/records.h"
#include "base/when_all.h"
#include "client/core/analytics/analytics_sender.h"
#include "client/core/app/application_configuration_storage.h"
#include "client/core/network/api_endpoint_provider.h"
#include "client/features/account/player_info_storage.h"
#include "client/features/liveops/runtime/event_home.h"
#include "client/features/liveops/runtime/event_session.h"
#include "client/features/liveops/runtime/impl/event_package.h"
#include "client/features/liveops/runtime/impl/event_services.h"
#include "client/features/liveops/runtime/impl/opened_event_api.h"
#include "client/features/liveops/server/event_params.h"
#include "client/features/liveops/server/live_ops_api.h"
#include "engine/waits.h"

namespace qs::liveops {
namespace {

constexpr const char* kCatalogType = "liveops";

constexpr const char* kEventOpened = "liveops_event_opened";
constexpr const char* kEventClosed = "liveops_event_closed";
constexpr const char* kLoadCompleted = "liveops_load_completed";
constexpr const char* kShowCompleted = "liveops_show_completed";

std::shared_ptr<ILiveOpsApi> MakeServerFor(int eventId) {
  const auto& player = Inject<account::IPlayerInfoStorage>();
  return MakeLiveOpsApi({.Host = Inject<network::IApiEndpointProvider>().LiveOpsUrl(),
                         .Token = player.ApiToken(),
                         .GameAccountId = player.GameAccountId(),
                         .EventId = eventId},
                        InjectShared<api::IHttpClient>());
}

}  // namespace

// Members are initialised in the order of their declaration, so _closed already exists when the
// package receives its token.
EventRuntime::EventRuntime(GameObject& layer, int eventId, Awards purchased)
    : _api(MakeServerFor(eventId)),
      _layer(&layer),
      _purchased(std::move(purchased)),
      _package(_container.Create<EventPackage>(_closed.Token())) {}

Task<> EventRuntime::Run(std::string eventInternalName) {
  const auto closed = _closed.Token();
  _api->SendActionTypeLog(kEventOpened).Ignore();
  _instance = co_await _api->GetInstance(closed);
  // The answer may arrive although the event has closed meanwhile, so the token is checked again
  // after the wait.
  closed.ThrowIfCancelled();
  if (!_instance) throw InvalidOperationException("No event found with name: " + eventInternalName);
  // Both must be done before StartGame, which puts the catalog into the session and instantiates
  // the home template.
  co_await WhenAll({LoadPackage(_instance->BaseCdnUrl), LoadCatalog(AppCatalogTagOf(*_instance))});
  closed.ThrowIfCancelled();
  StartGame();
  _api->SendActionTypeLog(kLoadCompleted).Ignore();
  co_await _left.GetTask();
}

Task<> EventRuntime::LoadPackage(std::string baseUrl) {
  const auto package = _package;
  try {
    co_await package->LoadConfig(std::move(baseUrl));
    // The style is loaded before any template is instantiated, so that it is already current when
    // the preloader appears.
    co_await package->LoadStyle();
    const auto preloader = co_await package->LoadPreloader();
    _preloader = &Instantiate(*preloader, _layer.Get());
    _homeTemplate = co_await package->LoadHome();
    // Template and game are checked before anything of the home screen is created, so a failure
    // here is treated like any other package that cannot be shown.
    const auto* view = _homeTemplate->Get<IEventHomeView>();
    if (!view) throw InvalidOperationException("The event's home screen has no IEventHomeView");
    _start = EventGames::For(dynamic_cast<const Component&>(*view).GetComponentType().Key());
  } catch (...) {
    // A cancelled load says nothing about the package, so its files stay cached. After any other
    // failure the next opening downloads them afresh.
    if (!_closed.IsCancelled()) package->DeleteFromCache();
    throw;
  }
}

Task<> EventRuntime::LoadCatalog(std::string tag) {
  const auto answer = co_await _payments.LoadCatalogs({kCatalogType}, {std::move(tag)}, _closed.Token());
  // An empty answer leaves the catalog null, which the session accepts as an event that sells
  // nothing. A failed request, however, makes Run fail.
  if (answer && !answer->Catalogs.empty()) _catalog = answer->Catalogs.front();
}

void EventRuntime::StartGame() {
  Destroy(*_preloader);
  GameObject& home = Instantiate(*_homeTemplate, &*_layer);
  _home = &home;
  auto& view = *home.Get<IEventHomeView>();

  _session = Make<EventSession>(_instance, _catalog);
  // A container of its own limits what the game can inject to the instances added here. The
  // client's container only builds or resolves them.
  _game = Make<Container>();
  _game->Instance(_session);
  _game->Instance(_container.Resolve<app::ApplicationConfigurationStorage>());
  _game->Instance(_container.Create<OpenedEventApi>(_session, _api)).As<ILiveOpsApi>();
  _game->Instance(_container.Create<EventServices>(_session))
      .As<ILiveOpsPurchaseService, ILiveOpsErrorService, ILiveOpsRewardCollectionReporter>();
  _controller = _start(*_game, view);
  // Session, home screen and controller are stored by now, so End can take everything down if this
  // call closes the event.
  _controller->SetEventPurchasePayload(_purchased);
  view.CloseEventRequested += {this, &EventRuntime::OnCloseRequested};
}

void EventRuntime::OnCloseRequested() {
  // A repeated request must not log the closing twice.
  if (_closed.IsCancelled()) return;
  _api->SendActionTypeLog(kEventClosed).Ignore();
  _api->SendActionTypeLog(kShowCompleted).Ignore();
  _analytics.LogEvent(_analytics.CreateDefaultEvent(kShowCompleted));
  _analytics.LogEvent(_analytics.CreateDefaultEvent(kEventClosed));
  // The event is closed before _left completes, so whoever waits for Run continues with the game
  // already shut down.
  End();
  _left.TrySetResult();
}

void EventRuntime::Close() {
  End();
  // Has no effect if the player has already left, because _left is complete then. During loading
  // it is cancelled before Run gets to wait for it.
  _left.TrySetCancelled();
}

void EventRuntime::End() {
  if (_closed.IsCancelled()) return;
  // Cancelling comes first: it stops the loads, and it makes a nested call of End from the game's
  // code return at the test above.
  _closed.Cancel();
  if (_session) _session->Close();
  // The controller is told while its objects still exist, as its interface promises.
  if (_controller) _controller->Dispose();
  for (const auto& each : {_preloader, _home}) {
    // Empty if the event closes before the object was made, or if it is gone already, like the
    // preloader after the start of the game.
    if (!each) continue;
    // Destruction waits for the end of the frame, so this hides the object at once.
    each->SetActive(false);
    Destroy(*each);
  }
  Spawn(Release());
}

// The event may close inside a call of its own objects: a purchase replaces its screen. They are destroyed when that
// call has returned.
Task<> EventRuntime::Release() {
  co_await NextFrame();
  // Released from user to used: the controller, the container with its services, the template, and
  // last the bundles that hold the assets.
  _controller.reset();
  _game.reset();
  _homeTemplate.reset();
  _package->Unload();
}

}  // namespace qs::liveops
