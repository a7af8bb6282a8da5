#pragma once

#include <memory>
#include <string>

#include "base/object.h"
#include "client/core/device/native_message_box.h"

namespace qs::device {

class NativeMessageBox final : public Object, public INativeMessageBox {
 public:
  std::shared_ptr<IPromise<>> ShowMessageBox(const std::string& title, const std::string& message,
                                             const std::string& buttonTitle) override;

  // The action runs on the thread on which the platform reports the click.
  void ShowMessageBox(const std::string& title, const std::string& message, const std::string& buttonTitle,
                      const Action& onClick);
};

}  // namespace qs::device
