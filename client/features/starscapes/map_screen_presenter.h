#pragma once

#include <exception>

#include "base/container.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
class IRestartManager;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::network {
class INetworkReachability;
}

namespace qs::starscapes {

// Derive from MapScreenPresenter.
class BaseMapScreenPresenter : public views::ClosablePresenter {
 protected:
  // Lets the player restart the client. A restart needs a connection: without one, the screen closes.
  void OnLoadFailed(const std::exception_ptr& failure);

  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();

 private:
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  network::INetworkReachability& _network = Inject<network::INetworkReachability>();
};

// The base of the presenters of the star map's screens, which load before they show anything. The player can leave
// meanwhile.
template <class TView>
class MapScreenPresenter : public views::Presenter<TView, BaseMapScreenPresenter> {};

}  // namespace qs::starscapes
