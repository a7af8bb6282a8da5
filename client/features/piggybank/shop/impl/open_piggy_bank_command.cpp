/*
 * Closes the view on the screen layer before it opens the shop popup, and hands the location over
 * as the popup's payload, so that the shop can tell where it was opened from.
 */
#include "client/features/piggybank/shop/impl/open_piggy_bank_command.h"

#include <utility>

#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"

namespace qs::piggybank {

void OpenPiggyBankCommand::Execute(std::string location) {
  _viewManager.CloseViewOnLayerWithoutOrientationChange(views::ViewLayerNames::Screen);
  _viewManager.OpenView(views::ViewDefinitions::PiggyBankShopPopup, {.Payload = views::Payload(std::move(location))});
}

}  // namespace qs::piggybank
