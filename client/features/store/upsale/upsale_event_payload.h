#pragma once

#include <memory>
#include <string>

namespace qs::payments {
class UpsaleOffer;
}

namespace qs::store {

// What the popup of the offer after a purchase needs to know.
struct UpsaleEventPayload {
  bool BundleHasOrbs = false;  // among the awards of the purchase before it, as are the cards
  bool BundleHasCards = false;
  std::shared_ptr<payments::UpsaleOffer> UpsaleOffer;
  std::string ProductType;                // of the product bought before, as is the catalog type
  std::string PurchasedProductCatalogId;  // the type of the catalog: "general", "secondary"
};

}  // namespace qs::store
