#pragma once

#include <memory>
#include <string>

#include "base/promise.h"

namespace qs::device {

// The platform's own message box, with one button.
class INativeMessageBox {
 public:
  virtual ~INativeMessageBox() = default;

  // Fulfilled once the player has pressed the button. A box that is shown before takes the button away from this one.
  virtual std::shared_ptr<IPromise<>> ShowMessageBox(const std::string& title, const std::string& message,
                                                     const std::string& buttonTitle) = 0;
};

}  // namespace qs::device
