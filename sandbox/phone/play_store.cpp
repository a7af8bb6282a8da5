/*
 * Plays Google Play's billing for the client: calls of the purchasing class come in through the
 * bridge, and results go back as calls of the callback class on pool threads. A purchase waits in
 * _asking until Decide settles it; if it is charged, Add puts it into _purchases and saves. An
 * entry there blocks another purchase of the same product until Close moves a short record of it
 * to _closed. Both maps share one file, and the purchase state tells Load which of them an entry
 * belongs to.
 */
#include "sandbox/phone/play_store.h"

#include <algorithm>
#include <cmath>

#include "base/callback.h"
#include "base/thread_pool.h"
#include "base/time.h"
#include "engine/device/base64.h"
#include "engine/device/ciphers.h"
#include "engine/device/hashes.h"
#include "engine/files/local_files.h"
#include "engine/testing/device/fake_java_bridge.h"
#include "sandbox/backend/json_tools.h"

namespace qs::sandbox {
namespace {

constexpr const char* kPurchasing = "com.orvane.android.purchasing.Purchasing";
constexpr const char* kCallback = "com.orvane.android.purchasing.PurchasingCallback";

// Google Play's response codes and purchase states.
constexpr int kUserCancelled = 1;
constexpr int kItemUnavailable = 4;
constexpr int kError = 6;
constexpr int kItemAlreadyOwned = 7;
constexpr int kItemNotOwned = 8;
constexpr int kPurchased = 1;
constexpr int kPending = 2;
// Ours, for what Google Play no longer tells of.
constexpr int kConsumed = 3;
// Load takes every state from kConsumed upward as closed, so a new state for an open purchase
// needs a smaller number.
constexpr int kWithdrawn = 4;

const JavaValue kNone = nullptr;

std::string ErrorText(int responseCode, const std::string& message) {
  return Json(JsonObject{{"responseCode", responseCode}, {"debugMessage", message}}).ToString();
}

// Turns a catalog entry into the product that the client receives. The price is counted in
// millionths, so 4.99 becomes 4990000. It is rounded because the floating-point product can lie
// just below the whole number, and cutting it off would lose one.
Json ProductOf(const Json& product) {
  const Json& price = product["price"];
  return JsonObject{{"productId", product["store_product_id"]},
                    {"priceAmountMicros", std::llround(price["amount"].As<double>() * 1'000'000)},
                    {"formattedPrice", price["display_string"]},
                    {"priceCurrencyCode", price["currency"]},
                    {"description", product["name"]},
                    {"originalJson", product.ToString()}};
}

// Makes one call for each purchase, so an empty list tells the client nothing.
void ReportPurchases(FakeJavaBridge& java, const JsonArray& purchases) {
  for (const Json& each : purchases) java.CallBack(kCallback, "purchaseComplete", each.ToString(), kNone);
}

// Failures use the same Java method as purchases; the client tells them apart by which of the two
// arguments is null.
void ReportFailure(FakeJavaBridge& java, int responseCode, const std::string& message) {
  java.CallBack(kCallback, "purchaseComplete", kNone, ErrorText(responseCode, message));
}

}  // namespace

std::string PlayStore::RandomId() { return ToHex(SecureRandomBytes(8)); }

// The order id wins. The token stands in for it where there is none, as with a redeemed code.
std::string PlayStore::KeyOf(const Json& receipt) { return receipt["orderId"].Or(receipt["purchaseToken"].Or("")); }

std::string PlayStore::Sign(const std::string& receipt) { return ToBase64(HmacSha256("the sandbox's store", receipt)); }

PlayStore::PlayStore(std::shared_ptr<FakeJavaBridge> java, std::string file)
    : _java(std::move(java)), _file(std::move(file)) {
  // A product id that occurs twice keeps its last entry, so the upsale offers, which are added
  // last, replace catalog products.
  const auto add = [this](const Json& product) { _products[product["store_product_id"].Or("")] = ProductOf(product); };
  for (const Json& catalog : ReadJsonFile("sandbox/backend/answers/payments/catalogs.json")["catalogs"].Items()) {
    for (const Json& each : catalog["products"].Items()) add(each);
  }
  for (const auto& [product, offer] : ReadJsonFile("sandbox/backend/data/upsale_offers.json").Members()) add(offer);
  Load();

  const auto on = [this](const char* method, Callback<const JavaArguments&> call) {
    _java->OnCall(kPurchasing, method, std::move(call));
  };
  on("init", {this, [this](const auto&) {
                Tell([](FakeJavaBridge& java) { java.CallBack(kCallback, "initComplete", kNone); });
              }});
  on("fetch",
     {this, [this](const auto& arguments) { Fetch(arguments.at(0).template As<std::vector<std::string>>()); }});
  on("purchase", {this, [this](const auto& arguments) { Purchase(arguments.at(1).template As<std::string>()); }});
  on("finish", {this, [this](const auto& arguments) { Finish(arguments.at(0).template As<std::string>()); }});
  on("resync", {this, [this](const auto&) { Resync(); }});
}

void PlayStore::Load() {
  const LocalFiles files;
  const Json saved = files.IsFile(_file) ? Json::Parse(files.Read(_file)) : Json();
  for (const auto& [key, each] : saved.Members()) {
    (each["purchaseState"].As<int>() >= kConsumed ? _closed : _purchases)[key] = each;
  }
  // The returned list is dropped here. The client finds these purchases when it calls resync, or
  // through ReportAgain.
  ReceivePending();
}

// Returns the purchases whose payment was pending.
JsonArray PlayStore::ReceivePending() {
  JsonArray received;
  for (auto each = _purchases.begin(); each != _purchases.end(); ++each) {
    if (each->second["purchaseState"] != kPending) continue;
    // Only the state changes. It is not part of originalJson, so the signature still fits the
    // receipt.
    received.push_back(each.value() = Merged(each->second, JsonObject{{"purchaseState", kPurchased}}));
  }
  if (!received.empty()) Save();
  return received;
}

bool PlayStore::IsOwned(const std::string& productId) const {
  // Pending purchases count as owned too, while consumed and withdrawn ones are in _closed and do
  // not.
  return std::ranges::any_of(_purchases, [&](const auto& each) { return each.second["productIds"][0] == productId; });
}

Json PlayStore::Add(const std::string& productId, const std::string& id, int state) {
  JsonObject purchase, receipt;
  // An empty id leaves orderId out of both objects, so that KeyOf falls back to the token made
  // below.
  if (!id.empty()) purchase["orderId"] = receipt["orderId"] = id;
  receipt["productId"] = productId;
  receipt["purchaseTime"] = DateTime::UtcNow().ToUnixMilliseconds();
  receipt["purchaseToken"] = ToHex(SecureRandomBytes(16));
  // The receipt becomes text once, because the signature covers exactly these characters and
  // originalJson must hold the same ones.
  const std::string key = KeyOf(receipt), text = Json(receipt).ToString();
  purchase["productIds"] = JsonArray{productId};
  purchase["originalJson"] = text;
  purchase["signature"] = Sign(text);
  purchase["purchaseState"] = state;
  _purchases[key] = purchase;
  Save();
  return purchase;
}

void PlayStore::Close(std::string key, int state) {
  // Keeps only the product and the final state; the receipt and its signature are given up. The
  // key must be in _purchases.
  _closed[key] = JsonObject{{"productIds", _purchases.at(key)["productIds"]}, {"purchaseState", state}};
  _purchases.erase(key);
  Save();
}

void PlayStore::Redeem(const std::string& productId) {
  // A product whose payment is being asked for is left out as well, since paying would then make a
  // second unconsumed purchase of it.
  if (productId != _asking && !IsOwned(productId)) Add(productId, "", kPurchased);
}

void PlayStore::BuyElsewhere(const std::string& productId) {
  if (productId != _asking && !IsOwned(productId)) Add(productId, "GPA." + NextId(), kPurchased);
}

// The key is taken by value because a caller may pass the one inside the map, which Close erases
// before Refunded needs it.
void PlayStore::Withdraw(std::string key) {
  // This must be read before Close removes the entry. Withdrawing a pending purchase does not
  // raise Refunded, as no money had arrived.
  const bool isPaid = _purchases.at(key)["purchaseState"] == kPurchased;
  Close(key, kWithdrawn);
  if (isPaid) Refunded(key);
}

void PlayStore::Fetch(const std::vector<std::string>& productIds) {
  JsonArray products;
  for (const std::string& each : productIds) {
    // Unknown ids are left out without an error: three ids with one unknown give two products. The
    // check also keeps the index operator from adding empty products to the map.
    if (_products.contains(each)) products.push_back(_products[each]);
  }
  Tell([text = Json(std::move(products)).ToString()](FakeJavaBridge& java) {
    java.CallBack(kCallback, "fetchComplete", text, kNone);
  });
}

void PlayStore::Purchase(const std::string& productId) {
  if (!_products.contains(productId)) return TellFailure(kItemUnavailable, "The store does not sell " + productId);
  if (IsOwned(productId)) return TellFailure(kItemAlreadyOwned, "The earlier purchase is not consumed");
  // The client gets no answer yet. The question stays open until Decide, which a Preset calls at
  // once.
  _asking = productId;
  if (Preset) Decide(*Preset);
}

std::string PlayStore::Question() const {
  const Json& product = _products.at(_asking);
  return product["description"].Or("") + '\n' + product["formattedPrice"].Or("");
}

std::vector<std::string> PlayStore::Answers() const {
  return {"Pay", "Pay later, in cash", "Let the payment fail", "Cancel"};
}

void PlayStore::Answer(std::size_t index) {
  // The order must follow Answers without its first entry: index 1 is Pending, 2 is Fail and 3 is
  // Cancel. Index 0 asks Pay, so paying can have another outcome than Buy.
  constexpr Outcome kOthers[] = {Outcome::Pending, Outcome::Fail, Outcome::Cancel};
  Decide(index == 0 ? Pay() : kOthers[index - 1]);
}

void PlayStore::Decide(Outcome outcome) {
  // Emptying the field first ends the question on every path below, and a second Decide throws.
  const std::string productId = std::exchange(_asking, {});
  if (productId.empty()) throw InvalidOperationException("The store asks for no payment");
  if (outcome == Outcome::Cancel) return TellFailure(kUserCancelled, "The player cancelled");
  if (outcome == Outcome::Fail) return TellFailure(kError, "The card was declined");

  const Json purchase = Add(productId, "GPA." + NextId(), outcome == Outcome::Pending ? kPending : kPurchased);
  // The purchase is saved by now but not reported, so the client has to find it through resync or
  // ReportAgain.
  if (outcome == Outcome::Late) return;
  Tell([=](FakeJavaBridge& java) {
    if (outcome == Outcome::Corrected) ReportFailure(java, kError, "The payment could not be confirmed");
    // The count and the value build the list: Twice gives two equal purchases and so two calls
    // with the same order id.
    ReportPurchases(java, JsonArray(outcome == Outcome::Twice ? 2 : 1, purchase));
  });
}

// While the store is cut off, the payments still arrive and are saved; only the report is dropped.
void PlayStore::ReceivePendingPayments() { TellPurchases(ReceivePending()); }

void PlayStore::ReportAgain() const { TellPurchases(ListUnconsumed()); }

JsonArray PlayStore::ListUnconsumed() const {
  JsonArray purchases;
  for (const auto& each : _purchases) purchases.push_back(each.second);
  return purchases;
}

// An empty id consumes the oldest of the purchases that have none.
void PlayStore::Finish(const std::string& transactionId) {
  // Returning before Close leaves the purchase unconsumed in the file, so the next start finds it
  // again.
  if (IsCutOff) return;
  const auto found = std::ranges::find_if(
      _purchases, [&](const auto& each) { return each.second["orderId"].Or("") == transactionId; });
  // This is settled before Close, because erasing the entry makes found invalid.
  const bool isOwned = found != _purchases.end();
  if (isOwned) Close(found->first, kConsumed);
  const JavaValue error = isOwned ? kNone : JavaValue(ErrorText(kItemNotOwned, "There is no such purchase"));
  Tell([error](FakeJavaBridge& java) { java.CallBack(kCallback, "finishComplete", error); });
}

void PlayStore::Resync() {
  // The list is taken at the time of the call, so a purchase made before the task runs is not in
  // it. Each purchase is reported singly first, and then all of them in one text.
  Tell([unfinished = ListUnconsumed()](FakeJavaBridge& java) {
    ReportPurchases(java, unfinished);
    java.CallBack(kCallback, "resyncComplete", Json(unfinished).ToString(), kNone);
  });
}

void PlayStore::TellPurchases(JsonArray purchases) const {
  Tell([purchases = std::move(purchases)](FakeJavaBridge& java) { ReportPurchases(java, purchases); });
}

void PlayStore::TellFailure(int responseCode, const std::string& message) const {
  Tell([=](FakeJavaBridge& java) { ReportFailure(java, responseCode, message); });
}

// The cut-off is checked when the task is queued, so one that is already queued still reaches the
// client. The task keeps its own reference to the bridge and does not use this object.
void PlayStore::Tell(std::function<void(FakeJavaBridge&)> client) const {
  if (IsCutOff) return;
  ThreadPool::Run([java = _java, client = std::move(client)] {
    const JavaThread attached(*java);
    client(*java);
  });
}

void PlayStore::Save() const {
  JsonObject charged = _purchases;
  charged.insert(_closed.begin(), _closed.end());
  LocalFiles().Replace(_file, Json(std::move(charged)).ToString());
}

}  // namespace qs::sandbox
