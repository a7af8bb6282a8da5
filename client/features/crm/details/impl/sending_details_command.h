#pragma once

#include <memory>

#include "base/container.h"
#include "base/promise.h"
#include "base/task.h"

namespace qs::errors {
class IErrorReporter;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::crm {

// Covers the screen while the player's details are sent, then tells him whether they have arrived.
class SendingDetailsCommand final : public Object {
 public:
  void Execute(std::shared_ptr<IPromise<>> click);

 private:
  Task<> Follow(Task<> sending);

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
};

}  // namespace qs::crm
