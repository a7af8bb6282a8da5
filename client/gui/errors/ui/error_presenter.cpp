/*
 * Fills the error popup from its payload, the device's application version and a shortened stack
 * trace, and closes it when the view reports a dismissal.
 */
#include "client/gui/errors/ui/error_presenter.h"

#include "client/gui/errors/ui/simplified_stack_trace.h"
#include "engine/device/device.h"

namespace qs::errors {

void ErrorPresenter::Initialize() {
  View().DismissButtonPressed += {this, &ErrorPresenter::Dismiss};
  View().ConfigureView(_currentError, _device.Facts.ApplicationVersion,
                       SimplifiedStackTrace(_currentError.StackTrace()));
}

}  // namespace qs::errors
