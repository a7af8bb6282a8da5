/*
 * Sells products: it lists the catalogs, notes what the client is about to buy, and credits the
 * receipts of the store. Credit checks a receipt, finds its product and passes it to Sell, which
 * pays the awards through Pay or leaves an upsale to SpinUpsale. Intents, credits and refunds lie
 * in maps shared by the game accounts, so a receipt used by one is known to the other. An intent
 * has to come before its payment to fix the terms of the sale; without one, the time of crediting
 * decides.
 */
#include "sandbox/backend/payments.h"

#include <algorithm>
#include <cmath>
#include <functional>

#include "base/time.h"
#include "client/core/network/meridial_error.h"
#include "engine/device/base64.h"
#include "engine/device/ciphers.h"
#include "sandbox/backend/allocated_items.h"
#include "sandbox/backend/crm.h"
#include "sandbox/backend/daily_wheel.h"
#include "sandbox/backend/drip_packages.h"
#include "sandbox/backend/liveops.h"
#include "sandbox/backend/missions.h"
#include "sandbox/backend/piggy_banks.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/phone/play_store.h"

namespace qs::sandbox {
namespace {

// What both game accounts share.
constexpr const char* kCredited = "credited_payments";
constexpr const char* kRefunds = "refunded_payments";
constexpr const char* kIntents = "purchase_intents";

constexpr int kCoinsForACent = 1000;

// The catalog that follows one on sale.
constexpr const char* kAfterSale = "after_sale";

// The product as it is sold without the sale.
Json WithoutSale(const Json& product) {
  // Starts from a copy, so a product without increased awards comes back as it was. That lets the
  // callers pass products that are not on sale.
  JsonObject usual = product.Members();
  JsonArray awards = product["awards"].Items();
  for (Json& each : awards) {
    const Json amount = each["amount_increase"]["non_increased_amount"];
    if (amount.IsNull()) continue;
    if (const Json bonus = product["coin_bonus_amount_percent"]; !bonus.IsNull()) {
      // The bonus percentage has to shrink along with the amount. With 300 coins on sale, 200
      // without it and a bonus of 200 percent, the share is 2/3, and 300 * 2/3 - 100 gives a bonus
      // of 100 percent.
      const double share = amount.As<double>() / each["award_data"]["amount"].As<double>();
      usual["coin_bonus_amount_percent"] = std::lround((100 + bonus.As<int>()) * share - 100);
    }
    usual["game_amount"] = amount;
    // Builds the award anew from its type and the usual amount, so that no trace of the increase
    // is left in it.
    each = JsonObject{{"type", each["type"]}, {"award_data", JsonObject{{"amount", amount}}}};
  }
  usual["awards"] = std::move(awards);
  return usual;
}

}  // namespace

const FeatureOf<Payments> kPayments;

Payments::Payments(Backend& backend) : Feature(backend) {
  backend.Route("POST /payments/catalogs", [this](const Request& request) { return ListCatalogs(request); });

  for (const char* each : {"POST /purchase_intent", "POST /purchase_intent/upsale"}) {
    backend.Route(each, [this](const Request& request) {
      const std::string id = ToHex(SecureRandomBytes(8));
      const Json wanted = request.JsonBody();
      const bool isSaleOver = wanted["catalog_id"] == kAfterSale;
      const std::int64_t prize = _backend.Get<DailyWheel>().LastPrize();  // a payment in cash can follow days later
      // Stores the state of the sale and the wheel's prize next to the product and the buyer.
      // Credit and Sell read them from here later, when both may have changed.
      Remember(kIntents, id, Merged(IntentFor(wanted), JsonObject{{"is_sale_over", isSaleOver}, {"prize", prize}}));
      return Success(JsonObject{{"intent_id", id}});
    });
  }
  backend.Route("DELETE /purchase_intent", [](const Request&) { return Success(); });

  backend.OpenRoute("GET {host}/books", [this](const Request&) { return Success(Books()); });

  for (const char* each : {"POST /payments", "POST /payments/process_unconsumed"}) {
    backend.Route(each, [this](const Request& request) {
      using network::MeridialError;
      const Json payment = Credit(request.JsonBody());
      // Null covers a wrong signature, an order id that differs from the transaction's, and a
      // payment that was refunded. An unknown product throws in FindProduct instead.
      if (payment.IsNull()) return Refusal(MeridialError::TransactionVerificationFailed, "The receipt is not genuine");
      return Success(Merged(payment, JsonObject{{"user", _player.ToJson()}}));
    });
  }
}

ScriptedAnswer Payments::ListCatalogs(const Request& request) const {
  const auto types = request.List("types[]");
  JsonArray catalogs = _catalogs;
  // A catalog stays only if its type was asked for, so a request without types gets an empty list.
  std::erase_if(catalogs, [&](const Json& each) { return !std::ranges::count(types, each["type"].Or("")); });
  if (const std::string tag = request.Text("tags[]"); !tag.empty()) {
    // The tag narrows down the liveops catalogs alone. Those of other types stay, whatever the tag
    // is.
    std::erase_if(catalogs, [&](const Json& each) { return each["type"] == "liveops" && each["catalog_id"] != tag; });
  }

  JsonArray sales;
  for (Json& each : catalogs) {
    if (each["sale_id"].IsNull()) continue;
    // After the end, the catalog gets its usual products and another id, and no sale is listed for
    // it. The client sends that id back with the intent, which tells the backend that the player
    // saw the usual offer.
    if (IsSaleOver()) {
      JsonObject usual = each.Members();
      JsonArray products;
      std::ranges::transform(each["products"].Items(), std::back_inserter(products), WithoutSale);
      usual["products"] = std::move(products);
      usual["catalog_id"] = kAfterSale;
      each = std::move(usual);
    } else {
      sales.push_back(JsonObject{{"id", each["sale_id"]}, {"start_time", _saleStart}, {"end_time", _saleEnd}});
    }
  }
  return Success(JsonObject{{"catalogs", std::move(catalogs)}, {"sales", std::move(sales)}});
}

// The end itself no longer belongs to the sale. Both times are set when this object is created, so
// the sale lasts two hours from then.
bool Payments::IsSaleOver() const { return DateTime::UtcNow().ToUnixSeconds() >= _saleEnd; }

const JsonObject& Payments::Credited() const { return _backend.SharedByAccounts[kCredited].Members(); }

void Payments::NoteRefund(const std::string& key) { Remember(kRefunds, key, true); }

void Payments::Remember(const char* list, const std::string& key, Json entry) {
  Json& all = _backend.SharedByAccounts[list];
  all = Merged(all, JsonObject{{key, std::move(entry)}});
}

Json Payments::IntentFor(const Json& product) const {
  return JsonObject{{"store_product_id", product["store_product_id"]},
                    {"game_account_id", _player.Get("game_account_id")}};
}

Json Payments::Books() const {
  JsonObject credited;
  // Reduces each credited payment to the account that got it, and leaves out the stored answer.
  for (const auto& [key, payment] : Credited()) credited[key] = payment["game_account_id"];
  return JsonObject{{"credited", std::move(credited)},
                    {"currencies", _player.Get("currencies")},
                    {"gems_of_rewards", _backend.Get<Rewards>().GemsPaid},
                    {"items", _backend.Get<AllocatedItems>().Current()["allocated_items"]},
                    {"wasted", _wasted},
                    {"mistakes", _backend.Unanswered()}};
}

Json Payments::Credit(const Json& purchase) {
  const std::string receipt = purchase["receipt_data"].Or("");
  const std::string id = purchase["transaction_id"].Or("");
  // The signature comes first, because everything after it, from the order id to the product, is
  // read from this receipt.
  if (purchase["receipt_signature"].Or("") != PlayStore::Sign(receipt)) return {};
  const Json paid = Json::Parse(receipt);
  if (paid["orderId"].Or("") != id) return {};
  const std::string key = PlayStore::KeyOf(paid);
  Json product = FindProduct(paid["productId"].Or(""));
  // Has to run before a repeated receipt returns below, because it also compares the intent sent
  // now with the one of the earlier credit. It only notes mistakes and does not stop the payment.
  CheckPurchase(purchase, key, product);
  // What counts is the catalog that the player saw when he began, however late he has paid.
  const Json intent = _backend.SharedByAccounts[kIntents][purchase["intent_id"].Or("")];
  // Without an intent the current time decides. With one, a player who began during the sale gets
  // the increased amount even if he pays after its end.
  if (intent["is_sale_over"].Or(IsSaleOver())) product = WithoutSale(product);

  // A known receipt pays nothing again. The client gets the stored answer marked as a former
  // transaction, without the upsale offer, so that a retry does not bring up the offer a second
  // time.
  if (const auto known = Credited().find(key); known != Credited().end()) {
    JsonObject again;
    for (const auto& [name, each] : known->second["answer"].Members()) {
      if (name != "upsale_offers") again[name] = Merged(each, JsonObject{{"transaction_was", true}});
    }
    return again;
  }
  if (_backend.SharedByAccounts[kRefunds][key] == true) return {};
  _backend.Get<Crms>().Withdraw(purchase["offer_id"].Or(""));
  const Json answer = Sell(product, id, intent);
  // Keeps the whole answer, since a repeated receipt is answered from it. The account and the
  // intent serve Books and CheckPurchase.
  Remember(kCredited, key,
           JsonObject{{"game_account_id", _player.Get("game_account_id")},
                      {"intent_id", purchase["intent_id"]},
                      {"answer", answer}});
  return answer;
}

// The client knows only the store's id of what no catalog lists, and of what it has not sold itself.
void Payments::CheckPurchase(const Json& purchase, const std::string& key, const Json& product) {
  const auto note = [&](const std::string& mistake) {
    _backend.NoteMistake(key + " has paid for " + product["product_id"].Or("") + ", but was sent " + mistake);
  };
  const Json& named = purchase["product_id"];
  // Either id of the product is accepted.
  if (named != product["product_id"] && named != product["store_product_id"]) note("as " + named.ToString());
  const Json& intent = _backend.SharedByAccounts[kIntents][purchase["intent_id"].Or("")];
  if (intent.IsNull()) return;
  // Merging the expected members changes nothing if they already agree. So this compares the
  // product and the buyer, and ignores the sale and the prize that the intent also holds.
  if (intent != Merged(intent, IntentFor(product))) note("with the intent " + intent.ToString());
  // Null when the receipt is credited for the first time, and then there is nothing to compare.
  const Json& earlier = _backend.SharedByAccounts[kCredited][key]["intent_id"];
  if (!earlier.IsNull() && earlier != purchase["intent_id"]) note("again with the intent of another purchase");
}

Json Payments::Sell(const Json& product, const std::string& transactionId, const Json& intent) {
  // An upsale offer is told apart by its upsale awards. It takes its own path and gets no missions
  // progress and no further offer.
  if (!product["upsale_awards"].IsNull()) return SpinUpsale(product, transactionId);
  const Json& bought = product["awards"][0]["award_data"];
  const Json& event = bought["event_internal_name"];
  // Asked before the awards are paid, so that it describes the event as it was before this
  // purchase. Only the first award is looked at; one without an event counts as useful.
  const bool isUseful = event.IsNull() || _backend.Get<LiveOps>()
                                              .Game(event.As<std::string>())
                                              .CanUse(bought["collectible_internal_name"].As<std::string>());
  for (const Json& each : product["awards"].Items()) Pay(each, transactionId);
  if (!isUseful) {  // coins wait in the lobby instead
    // The price is in minor units, so a product for 499 of them brings 499 * 1000 = 499000 coins.
    const auto coins = product["price"]["amount_minor_units"].As<std::int64_t>() * kCoinsForACent;
    _backend.Get<Rewards>().Grant("crm", "", JsonObject{{"type", "coins"}, {"value", coins}});
  }
  _backend.Get<Missions>().Advance({{"payment_count", 1, product["product_id"].Or("")}});
  JsonObject answer{{"payment", JsonObject{{"type", "payment"},
                                           {"sandbox", true},
                                           {"transaction_id", transactionId},
                                           {"transaction_was", false},
                                           {"product_id", product["product_id"]},
                                           {"product_type", product["product_type"]},
                                           {"purchased_at", DateTime::UtcNow().ToUnixSeconds()},
                                           {"localised_price", JsonObject{{"amount", product["price"]["amount"]},
                                                                          {"currency", product["price"]["currency"]}}},
                                           {"awards", product["awards"]}}}};
  if (product["product_type"] == "premium_wheel") {
    auto& wheel = _backend.Get<DailyWheel>();
    // Takes the prize noted with the intent, so a spin of the daily wheel between intent and
    // payment does not change what was bought. Without an intent the last prize counts.
    answer["payment"] = Merged(answer["payment"], wheel.SpinSupremeWheel(intent["prize"].Or(wheel.LastPrize())));
  }
  // For a piggy bank the awards in the answer become what the bank really held. For other products
  // Break returns nothing and the answer stays the same.
  answer["payment"] = Merged(answer["payment"], _backend.Get<PiggyBanks>().Break(product));
  const Json& offer = _upsaleOffers[product["product_id"].Or("")];
  if (!offer.IsNull()) answer["upsale_offers"] = JsonArray{offer};
  return answer;
}

// Applies one of the possible enhancements to each award. The transaction's id is random, so it serves as the draw.
Json Payments::SpinUpsale(const Json& offer, const std::string& transactionId) {
  // The same transaction gives the same draw, which is then used up digit by digit. With a chance
  // of 17 and lists of 3 and 4 enhancements, 17 % 3 picks index 2, the rest is 17 / 3 = 5, and 5 %
  // 4 picks index 1.
  std::size_t chance = std::hash<std::string>()(transactionId);
  JsonArray results;
  for (const Json& each : offer["upsale_awards"].Items()) {
    const JsonArray& possible = each["possible_enhancements"].Items();
    const Json& enhancement = possible[chance % possible.size()];
    chance /= possible.size();

    const Json& award = each["award"];
    const std::string type = award["type"].Or("");
    const std::string change = enhancement["type"].Or("");
    const auto amount = enhancement["amount"].Or<std::int64_t>(0);
    // A reward pack starts from zero, so a multiplier leaves it at zero and only a bonus or an
    // upgrade brings packs.
    const auto base = type == "reward_pack" ? 0 : award["award_data"]["amount"].Or<std::int64_t>(0);
    std::int64_t total = base;
    // From a base of 50 and an amount of 3, a multiplier makes 150, a bonus 53 and an upgrade 3.
    // Another type of change leaves the base.
    if (change == "multiplier") total = base * amount;
    if (change == "bonus") total = base + amount;
    if (change == "upgrade") total = amount;
    for (const Json& multiplied : offer["multiplier_reward_types"].Items()) {
      // The offer's own multiplier comes on top of the enhancement, for the listed types.
      // Fractions are cut off: 15 * 1.5 gives 22.
      if (multiplied == type) total = static_cast<std::int64_t>(total * offer["multiplier"].As<double>());
    }

    JsonArray final;
    // A total of zero pays nothing, but the result is still listed, with an empty list of final
    // awards.
    if (total > 0) {
      const Json& changed = enhancement["award"].IsNull() ? award : enhancement["award"];
      final.push_back(Merged(changed, JsonObject{{"award_data", JsonObject{{"amount", total}}}}));
      Pay(final.back(), transactionId);
    }
    results.push_back(
        JsonObject{{"base_award", award}, {"final_awards", std::move(final)}, {"applied_enhancement", enhancement}});
  }
  return JsonObject{{"upsale_payment", JsonObject{{"type", "sale"},
                                                  {"sandbox", true},
                                                  {"transaction_id", transactionId},
                                                  {"transaction_was", false},
                                                  {"product_id", offer["product_id"]},
                                                  {"product_type", offer["product_type"]},
                                                  {"awards_info", std::move(results)}}}};
}

// Orbs wait until the client collects them.
void Payments::Pay(const Json& award, const std::string& transactionId) {
  const std::string type = award["type"].Or("");
  const Json& data = award["award_data"];
  if (type == "coins" || type == "gems" || type == "zarnel") _player.Add(type, data["amount"].As<std::int64_t>());
  if (type == "coins") _backend.Get<Missions>().Advance({{"coins_bought", data["amount"].As<std::int64_t>()}});
  if (type == "currency") _player.Add(data["type"].Or(""), data["value"].As<std::int64_t>());
  if (type == "allocated_item") {
    auto& items = _backend.Get<AllocatedItems>();
    // Has to be asked before the item is added, as the player would own it afterwards in any case.
    // The payment is still accepted, and Books reports it as wasted.
    if (items.Has(data["allocated_item_id"].As<std::string>())) _wasted.push_back(transactionId);
    items.Add(data);
    if (data["internal_name"] == "mission_pack_payment") _backend.Get<Missions>().GiveTimeFor("pack");
  }
  if (type == "drip_package") _backend.Get<DripPackages>().Start(data);
  if (type == "liveops_collectible") {
    _backend.Get<LiveOps>()
        .Game(data["event_internal_name"].As<std::string>())
        .Add(data["collectible_internal_name"].As<std::string>(), data["quantity"].As<std::int64_t>());
  }
  // Grants packs one by one, so that each can be collected by itself: an amount of 3 makes three
  // rewards with an amount of 1. A pack without an amount counts as one, and other types skip the
  // loop.
  for (int left = type == "reward_pack" ? data["amount"].Or(1) : 0; left > 0; --left) {
    const Json pack = Merged(data, JsonObject{{"amount", 1}});
    _backend.Get<Rewards>().Grant("payments_transaction", transactionId, JsonObject{{"type", type}, {"value", pack}});
  }
}

// Searches the catalogs first, then the upsale offers and the former products, and returns the
// first match. An unknown id throws before Credit has paid or stored anything.
Json Payments::FindProduct(const std::string& storeProductId) const {
  for (const Json& catalog : _catalogs) {
    for (const Json& each : catalog["products"].Items()) {
      if (each["store_product_id"] == storeProductId) return each;
    }
  }
  for (const auto& [product, offer] : _upsaleOffers.Members()) {
    if (offer["store_product_id"] == storeProductId) return offer;
  }
  for (const Json& each : _formerProducts.Items()) {
    if (each["store_product_id"] == storeProductId) return each;
  }
  throw KeyNotFoundException("There is no product " + storeProductId);
}

}  // namespace qs::sandbox
