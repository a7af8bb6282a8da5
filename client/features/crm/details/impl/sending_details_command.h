#pragma once

#include <memory>

#include "base/promise.h"
#include "base/task.h"
#include "client/gui/views/loading_popup.h"

namespace qs::errors {
class IErrorReporter;
}

namespace qs::crm {

// Covers the screen while the player's details are sent, then tells him whether they have arrived.
class SendingDetailsCommand final : public Object {
 public:
  SendingDetailsCommand();

  void Execute(std::shared_ptr<IPromise<>> click);

 private:
  Task<> Follow(Task<> sending);

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  const std::shared_ptr<views::LoadingPopup> _loadingPopup;
};

}  // namespace qs::crm
