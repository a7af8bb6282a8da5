/*
 * Plays the web store from order to receipt. The client asks for a checkout address, and loading
 * that page sells the product once. Sell grants the awards, keeps the payment in _unseen and
 * announces it. The payment stays there until the client reports its transaction as seen, and only
 * then do its coins count for the missions.
 */
#include "sandbox/backend/web_store.h"

#include <algorithm>

#include "base/time.h"
#include "sandbox/backend/missions.h"
#include "sandbox/backend/rewards.h"

namespace qs::sandbox {

const FeatureOf<WebStore> kWebStore;

WebStore::WebStore(Backend& backend) : Feature(backend) {
  backend.Route("POST /payments/appcharge/checkout_url", [this](const Request& request) {
    // Each request takes a new number, so that buying the same product twice makes two orders.
    const std::string order = "order=" + std::to_string(++_orders) +
                              "&account=" + _player.Get("game_account_id").As<std::string>() +
                              "&product_id=" + request.Text("product_id");
    return Success(JsonObject{{"checkout_url", _backend.Host() + "/api/webstore/checkout?" + order}});
  });
  backend.OpenRoute("GET /webstore/checkout", [this](const Request& request) {
    const auto page = [](const std::string& text) {
      return ScriptedAnswer{.Body = "<p>" + text + "</p>", .Headers = {{"Content-Type", "text/html"}}};
    };
    // Checked before the order is marked as paid, so that the same page can still sell once the
    // right game is open.
    if (request.Text("account") != _player.Get("game_account_id").As<std::string>()) {
      return page("You have ordered in another game. Open that one, and load this page again.");
    }
    // The set refuses a number that it already holds. Reloading the page then shows the same text
    // but sells nothing.
    const bool isReloaded = !_paidOrders.insert(request.Text("order")).second;
    if (!isReloaded) Sell(request.Text("product_id"));
    return page("You have paid. Go back to the game to see your receipt.");
  });
  backend.Route("POST /auth/otp", [](const Request&) {
    return Success(JsonObject{{"otp", "4821"}, {"private_key", "sandbox-private-key"}});
  });

  backend.Route("GET /payments/unseen_payments", [this](const Request&) {
    // Reading the payments does not remove them, so the client can ask again until it reports them
    // as seen.
    return Success(JsonObject{{"user", _player.ToJson()}, {"payment", _unseen}});
  });
  backend.Route("POST /payments/update_unseen_payments", [this](const Request& request) {
    const auto seen = request.List("transaction_id[]");
    std::int64_t coins = 0;
    // The predicate also adds up the coins of the payments that it removes. A transaction reported
    // twice is gone by the second time and adds nothing.
    std::erase_if(_unseen, [&](const Json& each) {
      if (std::ranges::count(seen, each["transaction_id"].Or("")) == 0) return false;
      for (const Json& award : each["awards"].Items()) {
        if (award["type"] == "coins") coins += award["award_data"]["amount"].As<std::int64_t>();
      }
      return true;
    });
    _backend.Get<Missions>().Advance({{"coins_bought", coins}});
    return Success();
  });
}

Json WebStore::PaymentFor(const std::string& productId) const {
  const Json payment = _backend.File("data/web_store_payment.json");
  for (const Json& catalog : _backend.File("answers/payments/catalogs.json")["catalogs"].Items()) {
    for (const Json& each : catalog["products"].Items()) {
      if (each["id"] != productId) continue;
      // The payment from the file supplies the members that a product does not have. The first
      // product with the id wins, in the order of the catalogs.
      JsonObject bought = payment.Members();
      for (const char* member : {"product_id", "product_type", "awards"}) bought[member] = each[member];
      bought["localised_price"] = each["price"];
      // The first award decides the currency: by the type in its data if there is one, otherwise
      // by its own type. A product needs at least one award.
      const Json& award = each["awards"][0];
      bought["currency"] = award["award_data"]["type"].Or(award["type"].Or(""));
      return bought;
    }
  }
  return payment;
}

void WebStore::Sell(const std::string& productId) {
  Json payment = PaymentFor(productId);
  // Counted apart from the orders, since Sell can also be called without one. The first sale is
  // "web-1".
  const std::string id = "web-" + std::to_string(++_sold);
  payment = Merged(payment, JsonObject{{"transaction_id", id}, {"purchased_at", DateTime::UtcNow().ToUnixSeconds()}});
  for (const Json& each : payment["awards"].Items()) {
    const Json& data = each["award_data"];
    const bool isPack = each["type"] == "reward_pack";
    // Coins with an amount of 500 become one grant with the value 500. A pack with an amount of 3
    // becomes three grants, each with an amount of 1. Data without an amount is passed on whole.
    const Json value = isPack                    ? Merged(data, JsonObject{{"amount", 1}})
                       : data["amount"].IsNull() ? data
                                                 : data["amount"];
    for (int left = isPack ? data["amount"].Or(1) : 1; left > 0; --left) {
      _backend.Get<Rewards>().Grant("payments_transaction", id, JsonObject{{"type", each["type"]}, {"value", value}});
    }
  }
  // Stored before the event goes out, so that a client that asks at once finds the receipt.
  _unseen.push_back(payment);
  _backend.Publish(JsonObject{{"event", "unseen_payments"}, {"transaction_id", JsonArray{id}}});
}

}  // namespace qs::sandbox
