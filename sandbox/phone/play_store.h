#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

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
  enum class Outcome { Buy, Cancel, Pending, Fail };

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
  // Makes the next purchase's id, on which the backend's chance depends. A test that must be repeatable replaces it.
  std::function<std::string()> NextId = &PlayStore::RandomId;

  // Tells the client that the pending payments have arrived. They also arrive with the next start.
  void ReceivePendingPayments();
  // The purchases that the client has not consumed, by their transaction id.
  const std::map<std::string, Json>& Unconsumed() const { return _purchases; }

  // Neither tells the client anything nor lets it consume a purchase, as if it had been killed.
  bool IsCutOff = false;

  // The signature of a genuine receipt.
  static std::string Sign(const std::string& receipt);

 private:
  static std::string RandomId();
  void Load();
  JsonArray ReceivePending();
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
  std::map<std::string, Json> _purchases;
  std::map<std::string, Json> _consumed;  // what is left of them, by their transaction id
  std::string _asking;
};

}  // namespace qs::sandbox
