#pragma once

#include "client/core/errors/error.h"

namespace qs::errors {

// Shows error popups one at a time. Features report to IErrorReporter, which forwards errors here.
class IErrorPopupManager {
 public:
  virtual ~IErrorPopupManager() = default;

  // If an equal error is not dismissed yet, one popup serves both. The callback runs after the last popup.
  virtual void ShowErrorPopup(Error error) = 0;
};

}  // namespace qs::errors
