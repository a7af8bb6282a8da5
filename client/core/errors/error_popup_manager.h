#pragma once

#include "client/core/errors/error.h"

namespace qs::errors {

// Tells the player of errors, one after the other. Features report theirs to IErrorReporter, which comes here.
class IErrorPopupManager {
 public:
  virtual ~IErrorPopupManager() = default;

  // An equal error that still waits to be dismissed stands for both. The callback runs after the last popup.
  virtual void ShowErrorPopup(Error error) = 0;
};

}  // namespace qs::errors
