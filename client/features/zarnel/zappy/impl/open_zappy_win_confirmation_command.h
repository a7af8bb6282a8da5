/*
 * Opens the coin zappy win popup through the view manager, so that the lobby handler needs to know
 * neither of them.
 */
#pragma once

#include "base/container.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::zarnel {

class OpenZappyWinConfirmationCommand final : public Object {
 public:
  void Execute() { _viewManager.OpenView(views::ViewDefinitions::CoinZappyWinPopup); }

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::zarnel
