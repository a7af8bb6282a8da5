#include "sandbox/backend/feature.h"
#include "sandbox/backend/rewards.h"

namespace qs::sandbox {
namespace {

// The season's track. The player's tier and milestone rewards follow the Zarnel balance, whichever feature raises it.
class Zarnel final : public Feature {
 public:
  explicit Zarnel(Backend& backend) : Feature(backend) {
    backend.AddTo("/init", [this](const Request&) { return JsonObject{{"zarnel_reward_set", _track}}; });
  }

  void Step(float) override {
    const std::int64_t points = _player.Balance("zarnel");
    if (points < _reached) _reached = points;  // a new season has begun
    if (points == _reached) return;
    for (const Json& tier : _track["zarnel_tiers"].Items()) {
      if (IsPassed(tier["from"], points)) {
        _player.Set("zarnel", JsonObject{{"tier_id", tier["id"]}});
        ++_player.Deeds["tier_upgrades"];
      }
      for (const Json& milestone : tier["milestones"].Items()) {
        if (IsPassed(milestone["amount"], points)) Grant(milestone);
      }
    }
    _reached = points;
  }

 private:
  bool IsPassed(const Json& mark, std::int64_t points) const {
    return _reached < mark.As<std::int64_t>() && mark.As<std::int64_t>() <= points;
  }

  void Grant(const Json& milestone) {
    for (const Json& each : milestone["rewards"].Items()) {
      if (each["autocollect"].Or(false)) continue;  // a perk of the next tier
      _backend.Get<Rewards>().Grant("zarnel_milestone", milestone["amount"].ToString(), each);
    }
  }

  const Json _track = _backend.File("data/zarnel_reward_set.json");
  std::int64_t _reached = _player.Balance("zarnel");
};

const FeatureOf<Zarnel> kZarnel;

}  // namespace
}  // namespace qs::sandbox
