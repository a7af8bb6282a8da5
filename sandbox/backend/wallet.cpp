#include "sandbox/backend/feature.h"

namespace qs::sandbox {
namespace {

class Wallet final : public Feature {
 public:
  explicit Wallet(Backend& backend) : Feature(backend) {
    backend.OnAnnounced("event_action_triggered", [this](const Json& event) {
      for (const Json& each : event["rewards"].Items()) Credit(each);
    });
  }

 private:
  // The client's wallets add these three reward types as soon as the event arrives.
  void Credit(const Json& reward) {
    const std::string type = reward["type"].Or("");
    if (type == "coins" || type == "gems" || type == "zarnel") _player.Add(type, reward["value"].Or<std::int64_t>(0));
  }
};

const FeatureOf<Wallet> kWallet;

}  // namespace
}  // namespace qs::sandbox
