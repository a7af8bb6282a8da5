/*
 * Registers a sample of each confirmation popup, with a cost of 50, a visible footer and no answer
 * callbacks.
 */
#include "client/features/wallet/trade/ui/diamond_trade_confirmation_view_model.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::wallet {
namespace {

using views::ViewDefinitions;
using views::ViewSample;

std::shared_ptr<views::IPayloadInjector> Fifty() {
  return views::Payload(DiamondTradeConfirmationViewModel{.Cost = 50, .ShouldShowFooter = true});
}

// Initialising this constant does the registering. The second popup is added only if adding the
// first returned true.
const bool kAreAdded = ViewSample::Add(ViewDefinitions::DiamondTradeConfirmationPopup, {.Payload = Fifty}) &&
                       ViewSample::Add(ViewDefinitions::DiamondTradeConfirmationBonusPopup, {.Payload = Fifty});

}  // namespace
}  // namespace qs::wallet
