/*
 * Maps the declared push events on construction, then sets a flag when a restart occurs and clears
 * it with the next init data, which is what Publish checks before passing a message on.
 */
#include "client/core/network/push/impl/vantor_websocket_data_publisher.h"

#include "api/init/forward.h"
#include "client/core/app/restart_manager.h"
#include "client/core/network/data_router.h"
#include "client/core/network/push/push_event.h"

namespace qs::network::push {

VantorWebsocketDataPublisher::VantorWebsocketDataPublisher() {
  PushEvents::MapAll(*this);
  Inject<app::IRestartNotifier>().RestartOccured += {this, [this] { _isRestarting = true; }};
  Inject<IDataRouterService>().Subscribe<api::init::IInitData>({this, [this](const auto&) { _isRestarting = false; }});
}

}  // namespace qs::network::push
