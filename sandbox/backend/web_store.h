#pragma once

#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// The web store, where a visit to the checkout's page pays for data/web_store_payment.json. What was bought there waits
// to be collected from the receipt that the client shows.
class WebStore final : public Feature {
 public:
  explicit WebStore(Backend& backend);

  void Sell();

 private:
  JsonArray _unseen;  // payments whose receipts the player has not seen
  int _sold = 0;
};

}  // namespace qs::sandbox
