/*
 * Fills a popup with an icon and the number of items bought, and passes a click on its button on
 * to whoever listens to ClaimClicked.
 */
#include "client/features/store/payment_flow/ui/live_ops_payment_resumption_complete_pop_up_view.h"

#include <utility>

namespace qs::store {
namespace {

constexpr widgets::LocalizableKey kOneItemKey{"POPUP:PAYMENT_ITEM_ONE"};
constexpr widgets::LocalizableKey kItemsKey{"POPUP:PAYMENT_ITEMS_COUNT"};

}  // namespace

void LiveOpsPaymentResumptionCompletePopUpView::Initialize() {
  ClaimButton->Clicked += {this, [this] { ClaimClicked(); }};
}

void LiveOpsPaymentResumptionCompletePopUpView::Configure(std::shared_ptr<assets::ICachedTexture> eventIcon,
                                                          int numberOfItems) {
  EventIcon->SetCachedTexture(std::move(eventIcon));
  // Any count below 2 takes the text without a number, so 0 and 1 look alike; 3 takes the counted
  // text with 3 as its argument.
  if (numberOfItems < 2) {
    ItemsAwarded->Translate(kOneItemKey);
  } else {
    ItemsAwarded->Translate(kItemsKey, {numberOfItems});
  }
}

}  // namespace qs::store
