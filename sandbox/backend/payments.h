#pragma once

#include <map>
#include <string>

#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// Sells the products of answers/payments/catalogs.json. A receipt is credited once, however often it is sent.
class Payments final : public Feature {
 public:
  explicit Payments(Backend& backend);

  // The credited payments, by their id in the platform's store. A test can hand them on to another backend.
  std::map<std::string, Json> Credited;

 private:
  ScriptedAnswer ListCatalogs(const Request& request) const;
  // Returns the payment, or null if the receipt is not genuine.
  Json Credit(const Json& purchase);
  Json FindProduct(const std::string& id) const;

  const JsonArray _catalogs = _backend.File("answers/payments/catalogs.json")["catalogs"].Items();
};

}  // namespace qs::sandbox
