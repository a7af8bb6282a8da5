#pragma once

#include <memory>
#include <utility>

#include "client/core/app/ui_state_model.h"
#include "client/core/errors/error.h"
#include "client/gui/errors/ui/server_busy_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"
#include "engine/device/device.h"
#include "engine/device/random.h"

namespace qs::errors {

// Opened by ServerBusyService, which queues the requests to retry. The view hides while an error popup shows.
class ServerBusyPresenter final : public views::BasePresenter<ServerBusyView>, public views::IPayloadReceiver<Error> {
 public:
  void SetPayload(Error error) override { _error = std::move(error); }
  void Initialize() override;

 private:
  void Dismiss();
  void OnStateChanged(const std::shared_ptr<const app::StateProperties>& state);

  app::IUIStateModel& _uiStateModel = Inject<app::IUIStateModel>();
  IDevice& _device = Inject<IDevice>();
  IRandom& _random = Inject<IRandom>();
  Error _error = Error::GenericError();
};

}  // namespace qs::errors
