#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/event.h"
#include "base/json.h"
#include "base/object.h"
#include "sandbox/phone/phone_question.h"

namespace qs {
class FakeJavaBridge;
}

namespace qs::sandbox {

// The phone's store, behind the Java class through which the client reaches Google Play. It answers on another thread.
// A file remembers every purchase, so the next start of the client finds what it has not yet consumed. The file is
// written before the client learns of a purchase, and counts as what the store has charged.
class PlayStore final : public Object, public IPhoneQuestion {
 public:
  // The last three charge the player too. But the store reports the purchase only when it is asked for all of them,
  // reports it twice, or reports a failure first.
  enum class Outcome { Buy, Cancel, Pending, Fail, Late, Twice, Corrected };

  // Sells what the backend's catalogs list.
  PlayStore(std::shared_ptr<FakeJavaBridge> java, std::string file);

  // The product that the player is asked to pay for. Empty if there is none.
  const std::string& Asking() const { return _asking; }
  bool IsAsked() const override { return !_asking.empty(); }
  std::string Question() const override;  // with the product's name and price, on two lines
  std::vector<std::string> Answers() const override;
  void Answer(std::size_t index) override;
  // Ends the question.
  void Decide(Outcome outcome);
  // If set, decides every purchase at once.
  std::optional<Outcome> Preset;
  // What happens when the player chooses to pay.
  std::function<Outcome()> Pay = [] { return Outcome::Buy; };
  // Makes the next purchase's id, on which the backend's chance depends. A test that must be repeatable replaces it.
  std::function<std::string()> NextId = &PlayStore::RandomId;

  // Tells the client that the pending payments have arrived. They also arrive with the next start.
  void ReceivePendingPayments();

  // These three happen without the client. It learns of them when it asks for its purchases, or by ReportAgain.
  // The player redeems a code for a product, which need not be for sale. Such a purchase has no id. Does nothing if an
  // earlier purchase of the product is not consumed.
  void Redeem(const std::string& productId);
  // The same for a purchase on another device, which has an id.
  void BuyElsewhere(const std::string& productId);
  // Ends an unconsumed purchase: the money was paid back, or never came.
  void Withdraw(std::string key);
  // Reports all unconsumed purchases, which the store can do at any time.
  void ReportAgain() const;

  // The purchases that the client has not consumed, by their key, the oldest first.
  const JsonObject& Unconsumed() const { return _purchases; }
  // Called with the key of a purchase that was paid back.
  Event<const std::string&> Refunded;
  // Tells the purchases apart, also those without an id.
  static std::string KeyOf(const Json& receipt);

  // Neither tells the client anything nor lets it consume a purchase, as if it had been killed.
  bool IsCutOff = false;

  // The signature of a genuine receipt.
  static std::string Sign(const std::string& receipt);

 private:
  static std::string RandomId();
  void Load();
  JsonArray ReceivePending();
  bool IsOwned(const std::string& productId) const;
  Json Add(const std::string& productId, const std::string& id, int state);
  void Close(std::string key, int state);
  JsonArray ListUnconsumed() const;
  void Fetch(const std::vector<std::string>& productIds);
  void Purchase(const std::string& productId);
  void Finish(const std::string& transactionId);
  void Resync();

  void Tell(std::function<void(FakeJavaBridge&)> client) const;
  void TellPurchases(JsonArray purchases) const;
  void TellFailure(int responseCode, const std::string& message) const;
  void Save() const;

  const std::shared_ptr<FakeJavaBridge> _java;
  const std::string _file;
  std::map<std::string, Json> _products;
  JsonObject _purchases;
  JsonObject _closed;  // what is left of the consumed and the withdrawn ones
  std::string _asking;
};

}  // namespace qs::sandbox
