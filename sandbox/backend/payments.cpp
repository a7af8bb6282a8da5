#include "sandbox/backend/payments.h"

#include <algorithm>

#include "base/time.h"
#include "client/core/network/meridial_error.h"
#include "engine/device/base64.h"
#include "engine/device/ciphers.h"
#include "sandbox/phone/play_store.h"

namespace qs::sandbox {

const FeatureOf<Payments> kPayments;

Payments::Payments(Backend& backend) : Feature(backend) {
  backend.Route("POST /payments/catalogs", [this](const Request& request) { return ListCatalogs(request); });

  for (const char* each : {"POST /purchase_intent", "POST /purchase_intent/upsale"}) {
    backend.Route(each, [](const Request&) { return Success(JsonObject{{"intent_id", ToHex(SecureRandomBytes(8))}}); });
  }
  for (const char* each : {"DELETE /purchase_intent", "POST /payments/update_unseen_payments"}) {
    backend.Route(each, [](const Request&) { return Success(); });
  }

  for (const char* each : {"POST /payments", "POST /payments/process_unconsumed"}) {
    backend.Route(each, [this](const Request& request) {
      using network::MeridialError;
      const Json payment = Credit(request.JsonBody());
      if (payment.IsNull()) return Refusal(MeridialError::TransactionVerificationFailed, "The receipt is not genuine");
      return Success(JsonObject{{"user", _player.ToJson()}, {"payment", payment}});
    });
  }
}

ScriptedAnswer Payments::ListCatalogs(const Request& request) const {
  const auto types = request.List("types[]");
  JsonArray catalogs = _catalogs;
  std::erase_if(catalogs, [&](const Json& each) { return !std::ranges::count(types, each["type"].Or("")); });
  return Success(JsonObject{{"catalogs", std::move(catalogs)}});
}

Json Payments::Credit(const Json& purchase) {
  const std::string receipt = purchase["receipt_data"].Or("");
  const std::string id = purchase["transaction_id"].Or("");
  if (purchase["receipt_signature"].Or("") != PlayStore::Sign(receipt)) return {};
  if (Json::Parse(receipt)["orderId"].Or("") != id) return {};

  if (Credited.contains(id)) return Merged(Credited[id], JsonObject{{"transaction_was", true}});
  const Json product = FindProduct(Json::Parse(receipt)["productId"].Or(""));
  for (const Json& each : product["awards"].Items()) {
    _player.Add(each["type"].Or(""), each["award_data"]["amount"].As<std::int64_t>());
  }
  return Credited[id] = JsonObject{{"type", "payment"},
                                   {"sandbox", true},
                                   {"transaction_id", id},
                                   {"transaction_was", false},
                                   {"product_id", product["product_id"]},
                                   {"product_type", product["product_type"]},
                                   {"purchased_at", DateTime::UtcNow().ToUnixSeconds()},
                                   {"localised_price", JsonObject{{"amount", product["price"]["amount"]},
                                                                  {"currency", product["price"]["currency"]}}},
                                   {"awards", product["awards"]}};
}

// By its id in the platform's store.
Json Payments::FindProduct(const std::string& id) const {
  for (const Json& catalog : _catalogs) {
    for (const Json& each : catalog["products"].Items()) {
      if (each["store_product_id"] == id) return each;
    }
  }
  throw KeyNotFoundException("No catalog has the product " + id);
}

}  // namespace qs::sandbox
