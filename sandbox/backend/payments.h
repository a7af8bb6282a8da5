#pragma once

#include <map>
#include <string>

#include "base/time.h"
#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// Sells the products of answers/payments/catalogs.json, with a sale on coins, and the upsale offers of
// data/upsale_offers.json. A receipt is credited once, however often it is sent.
class Payments final : public Feature {
 public:
  explicit Payments(Backend& backend);

  // The credited payments, by their id in the platform's store. A test can hand them on to another backend.
  std::map<std::string, Json> Credited;

 private:
  ScriptedAnswer ListCatalogs(const Request& request) const;
  // For tools/kill_client, which compares them with the store's file: the credited payments, what the player has, and
  // the payments for something that he had already.
  Json Books() const;
  // Returns the members that the answer has besides the player, or null if the receipt is not genuine.
  Json Credit(const Json& purchase);
  Json Sell(const Json& product, const std::string& transactionId);
  Json SpinUpsale(const Json& offer, const std::string& transactionId);
  void Pay(const Json& award, const std::string& transactionId);
  Json FindProduct(const std::string& storeProductId) const;

  JsonArray _wasted;
  const JsonArray _catalogs = _backend.File("answers/payments/catalogs.json")["catalogs"].Items();
  const Json _upsaleOffers = _backend.File("data/upsale_offers.json");  // by the product that they follow
  const std::int64_t _saleStart = DateTime::UtcNow().ToUnixSeconds();
};

}  // namespace qs::sandbox
