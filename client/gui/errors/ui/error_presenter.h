#pragma once

#include <utility>

#include "client/core/errors/error.h"
#include "client/gui/errors/ui/error_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs {
class IDevice;
}

namespace qs::errors {

class ErrorPresenter final : public views::BasePresenter<ErrorView>, public views::IPayloadReceiver<Error> {
 public:
  void SetPayload(Error error) override { _currentError = std::move(error); }
  void Initialize() override;

 private:
  // The view manager does not own this popup, so the presenter closes the view directly.
  void Dismiss() { View().CloseView(); }

  IDevice& _device = Inject<IDevice>();
  Error _currentError = Error::GenericError();
};

}  // namespace qs::errors
