#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/event_server/forward.h"
#include "api/payments/forward.h"
#include "api/shared/forward.h"
#include "base/cancellation.h"
#include "base/completion_source.h"
#include "base/container.h"
#include "base/task.h"
#include "client/features/liveops/runtime/event_home.h"
#include "engine/scene/game_object.h"
#include "engine/scene/handle.h"

namespace qs::analytics {
class IAnalyticsSender;
}
namespace qs::api::payments {
class IPaymentsApi;
}

namespace qs::liveops {

class EventPackage;
class EventSession;
class ILiveOpsApi;

// One opened event: loads its state, package and catalog, and runs its game. Made by the application's container.
class EventRuntime final : public Object {
 public:
  using Awards = std::vector<std::shared_ptr<api::shared::IAward>>;

  // The awards are what the player has bought to get here.
  EventRuntime(GameObject& layer, int eventId, Awards purchased);

  // Ends when the player has left the event. Fails if the event cannot be opened.
  Task<> Run(std::string eventInternalName);

  // Ends the event, also while it loads. Safe to call twice, and from the event's own code.
  void Close();

 private:
  Task<> LoadPackage(std::string baseUrl);
  Task<> LoadCatalog(std::string tag);
  void StartGame();
  void OnCloseRequested();
  void End();
  Task<> Release();

  Container& _container = Inject<Container>();
  api::payments::IPaymentsApi& _payments = Inject<api::payments::IPaymentsApi>();
  analytics::IAnalyticsSender& _analytics = Inject<analytics::IAnalyticsSender>();
  const std::shared_ptr<ILiveOpsApi> _api;

  const Handle<GameObject> _layer;
  const Awards _purchased;
  CancellationSource _closed;
  CompletionSource<> _left;

  std::shared_ptr<api::event_server::IEvent> _instance;
  std::shared_ptr<api::payments::ICatalog> _catalog;
  std::shared_ptr<GameObject> _homeTemplate;
  EventGames::Start _start;
  Handle<GameObject> _preloader;
  Handle<GameObject> _home;

  // The game's objects live in the container, and use the session and the package.
  std::shared_ptr<EventPackage> _package;
  std::shared_ptr<EventSession> _session;
  std::shared_ptr<Container> _game;
  std::shared_ptr<IEventHomeController> _controller;
};

}  // namespace qs::liveops
