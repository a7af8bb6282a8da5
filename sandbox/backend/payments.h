#pragma once

#include <string>

#include "base/time.h"
#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// Sells the products of answers/payments/catalogs.json, with a sale on coins, and the upsale offers of
// data/upsale_offers.json. The player can still have paid for one of data/former_products.json, or get it for a code. A
// receipt is credited once, however often it is sent, and by whichever game account. It decides what the player gets;
// if the client says something else of the purchase, that is noted as its mistake.
class Payments final : public Feature {
 public:
  explicit Payments(Backend& backend);

  static constexpr const char* kFormerProduct = "com.quellstar.anniversary.gems";

  // The payments credited to either game account, by their key in the platform's store, each with its
  // "game_account_id".
  const JsonObject& Credited() const;
  // The store has paid this one back, so its receipt is no longer valid.
  void NoteRefund(const std::string& key);

 private:
  ScriptedAnswer ListCatalogs(const Request& request) const;
  bool IsSaleOver() const;
  // For tools/kill_client, which compares them with the store's file: the game account that got each payment, what
  // this one has, its payments for something that it had already, and what the client has done wrong.
  Json Books() const;
  // Returns the members that the answer has besides the player, or null if the receipt is not valid.
  Json Credit(const Json& purchase);
  // What is known of a purchase before it is paid: the product's id in the store, and who buys it.
  Json IntentFor(const Json& product) const;
  void CheckPurchase(const Json& purchase, const std::string& key, const Json& product);
  void Remember(const char* list, const std::string& key, Json entry);
  Json Sell(const Json& product, const std::string& transactionId, const Json& intent);
  Json SpinUpsale(const Json& offer, const std::string& transactionId);
  void Pay(const Json& award, const std::string& transactionId);
  Json FindProduct(const std::string& storeProductId) const;

  JsonArray _wasted;
  const JsonArray _catalogs = _backend.File("answers/payments/catalogs.json")["catalogs"].Items();
  const Json _upsaleOffers = _backend.File("data/upsale_offers.json");  // by the product that they follow
  const Json _formerProducts = _backend.File("data/former_products.json");
  const std::int64_t _saleStart = DateTime::UtcNow().ToUnixSeconds();
  const std::int64_t _saleEnd = _saleStart + 2 * 60 * 60;
};

}  // namespace qs::sandbox
