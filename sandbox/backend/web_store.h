#pragma once

#include <set>
#include <string>

#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// The web store, where a visit to the checkout's page pays for the product in its address. What was bought there waits
// to be collected from the receipt that the client shows.
class WebStore final : public Feature {
 public:
  explicit WebStore(Backend& backend);

  // Without the id of a product in the shop, what is bought is data/web_store_payment.json.
  void Sell(const std::string& productId = "");

 private:
  Json PaymentFor(const std::string& productId) const;

  JsonArray _unseen;  // payments whose receipts the player has not seen
  int _sold = 0;
  int _orders = 0;
  std::set<std::string> _paidOrders;
};

}  // namespace qs::sandbox
