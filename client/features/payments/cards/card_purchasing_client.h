#pragma once

#include <memory>

namespace qs::payments {

class IAdyenRestClient;
class IPurchasingClient;
class IStoreReader;

// Sells the products of the backend's catalogs by card. Throws JavaException if the device lacks the card component.
//
// Do not use it on Android yet: the player would be charged, but the receipt verifier refuses a purchase without a
// signature, and card payments have none.
std::shared_ptr<IPurchasingClient> CreateCardPurchasingClient(std::shared_ptr<IAdyenRestClient> restClient,
                                                              std::shared_ptr<const IStoreReader> store);

}  // namespace qs::payments
