/*
 * Turns what happens on the dial's screen into analytics events. Views carry the coin balance and
 * the place the player came from, while clicks carry the number of the pack and name the dial
 * itself as their location.
 */
#include "client/features/offers/dial_a_deal/impl/dial_a_deal_analytics_model.h"

#include "client/features/wallet/wallet_model.h"

namespace qs::offers {
namespace {

constexpr const char* kDialView = "non_incremental_dial_a_deal_view";

}  // namespace

void DialADealAnalyticsModel::LogView(const char* action, const std::string& location) {
  LogEventWithLocation(action, location,
                       {.ItemType = "view_name",
                        .ItemId = kDialView,
                        .ArgumentType = "balance",
                        .ArgumentNewValue = _coins.ServerBalance().Value()});
}

void DialADealAnalyticsModel::LogClick(const char* button, std::int64_t offerIndex) {
  LogEventWithLocation(
      "screen_clicked", kDialView,
      {.ItemType = "button_name", .ItemId = button, .ArgumentType = "offer_index", .ArgumentNewValue = offerIndex});
}

}  // namespace qs::offers
