#pragma once

#include <memory>
#include <string>

namespace qs::payments {
class UpsaleOffer;
}

namespace qs::store {

// The offer that follows a purchase, and what its popup needs to know about that purchase.
struct UpsaleEventPayload {
  bool BundleHasOrbs = false;   // the purchase brought orbs
  bool BundleHasCards = false;  // the purchase brought cards
  std::shared_ptr<payments::UpsaleOffer> UpsaleOffer;
  std::string ProductType;                // of the purchased product
  std::string PurchasedProductCatalogId;  // the type of its catalog: "general", "secondary"
};

}  // namespace qs::store
