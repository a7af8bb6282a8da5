#pragma once

#include <memory>
#include <string>

#include "base/promise.h"

namespace qs::device {

// The platform's own message box, with one button.
class INativeMessageBox {
 public:
  virtual ~INativeMessageBox() = default;

  // Fulfilled when the player presses the button. If another box is shown before that, it takes over the button's
  // callback.
  virtual std::shared_ptr<IPromise<>> ShowMessageBox(const std::string& title, const std::string& message,
                                                     const std::string& buttonTitle) = 0;
};

}  // namespace qs::device
