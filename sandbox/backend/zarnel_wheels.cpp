/*
 * Offers each wheel as a bonus that is paid for with an item and answered by Spin. The constructor
 * registers the wheels and begins a period of two days, and Step begins the next one when that is
 * over. A spin uses up the item, takes one prize from each ring and hands it to Rewards.
 */
#include "base/time.h"
#include "sandbox/backend/allocated_items.h"
#include "sandbox/backend/bonuses.h"
#include "sandbox/backend/rewards.h"

namespace qs::sandbox {
namespace {

// The wheels of data/zarnel_wheels.json. Their items pay for the spins. Each spin wins the next segment of each ring.
class ZarnelWheels final : public Feature {
 public:
  explicit ZarnelWheels(Backend& backend) : Feature(backend) {
    auto& bonuses = backend.Get<Bonuses>();
    for (const Json& each : _wheels.Items()) {
      const std::string id = Bonuses::IdOf(each);
      bonuses.Offer(id, each.Members());
      // Each wheel's handler holds its own count of spins, which is why it is mutable. The count
      // starts at 0 and goes on across periods.
      bonuses.PayWith(id, [this, spins = 0](const Json& wheel) mutable { return Spin(wheel, spins); }, true);
    }
    BeginPeriod();
    backend.AddTo("/init", [](const Request&) {
      const JsonObject flag{{"name", "feature_zarnel_wheel"}, {"value", "enabled"}};
      return JsonObject{{"settings", JsonObject{{"feature_flags", JsonArray{flag}}}}};
    });
  }
  void Step(float) override {
    // The new period runs from this moment and not from the old end, so a late step leaves no
    // period that is already partly over.
    if (_end <= DateTime::UtcNow()) BeginPeriod();
  }

 private:
  void BeginPeriod() {
    const DateTime now = DateTime::UtcNow();
    _end = now + TimeSpan::FromDays(2);
    for (const Json& each : _wheels.Items()) {
      _backend.Get<Bonuses>().Offer(Bonuses::IdOf(each),
                                    {{"type", each["type"]}, {"start_ts", now.ToIso()}, {"end_ts", _end.ToIso()}});
    }
  }

  std::optional<JsonObject> Spin(const Json& wheel, int& spins) {
    auto& items = _backend.Get<AllocatedItems>();
    const std::string item = wheel["allocated_item"]["allocated_item_id"].Or("");
    // Without the item nothing is taken or given, and the wheel does not move on.
    if (!items.Has(item)) return std::nullopt;
    items.Remove(item);
    JsonArray prizes;
    for (const Json& ring : wheel["rewards"].Items()) {
      const JsonArray& segments = ring["value"].Items();
      // Rings may differ in length, as each wraps round on its own: on the seventh spin the count
      // is 6, which is segment 6 in a ring of eight and segment 0 in a ring of six.
      prizes.push_back(segments[spins % segments.size()]["reward"]);
      Give(prizes.back());
    }
    ++spins;
    return JsonObject{{"collected_prizes", std::move(prizes)}};
  }

  // Orbs wait until the client collects them.
  void Give(const Json& prize) {
    auto& rewards = _backend.Get<Rewards>();
    prize["type"] == "reward_pack" ? rewards.Grant("item_consume_bonus", "", prize)
                                   : rewards.Pay("item_consume_bonus", "", prize);
  }

  const Json _wheels = _backend.File("data/zarnel_wheels.json")["wheels"];
  DateTime _end;
};

const FeatureOf<ZarnelWheels> kZarnelWheels;

}  // namespace
}  // namespace qs::sandbox
