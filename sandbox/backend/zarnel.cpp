#include <optional>

#include "client/core/network/meridial_error.h"
#include "sandbox/backend/allocated_items.h"
#include "sandbox/backend/bonuses.h"
#include "sandbox/backend/feature.h"
#include "sandbox/backend/rewards.h"

namespace qs::sandbox {
namespace {

// The season's track. The player's tier and milestone rewards follow the Zarnel balance, whichever feature raises it.
class Zarnel final : public Feature {
 public:
  explicit Zarnel(Backend& backend) : Feature(backend) {
    backend.AddTo("/init", [this](const Request&) {
      const Json track = Merged(AsGranted(_track), JsonObject{{"boost_rewards", WaitingBoosts()}});
      return JsonObject{{"zarnel_reward_set", track}};
    });
    backend.Route("GET /zarnel_rewards/milestone_costs", [this](const Request&) {
      JsonArray costs;
      if (const auto next = NextMilestone()) {
        costs.push_back(JsonObject{{"type", "currency"}, {"subtype", "diamonds"}, {"amount", next->Diamonds}});
      }
      return Success(JsonObject{{"costs", std::move(costs)}});
    });
    _player.ZarnelChanged += [this] { Follow(); };  // so that each answer has the tier that fits its balance
    backend.Route("POST /zarnel_rewards/unlock_milestone", [this](const Request&) { return UnlockMilestone(); });
  }

  void Follow() {
    const std::int64_t points = _player.Balance("zarnel");
    if (points < _reached) _reached = points;  // a new season has begun
    if (points == _reached) return;
    for (const Json& tier : _track["zarnel_tiers"].Items()) {
      if (IsPassed(tier["from"], points)) {
        _player.Set("zarnel", JsonObject{{"tier_id", tier["id"]}});
        ++_player.Deeds["tier_upgrades"];
        _backend.Get<Bonuses>().AddToStack("zarnel_bonus");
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

  // What a frenzy has added to milestones that the player has reached.
  JsonArray WaitingBoosts() const {
    JsonArray boosts;
    for (const Json& entry : _backend.Get<Rewards>().Uncollected()) {
      if (entry["source"] != "zarnel_milestone_boost") continue;
      boosts.push_back(JsonObject{{"amount", std::stoll(entry["linked_id"].As<std::string>())},
                                  {"rewards", JsonArray{entry["item"]}}});
    }
    return boosts;
  }

  // The rewards that a frenzy has raised stay so until the player collects them.
  Json AsGranted(const Json& track) const {
    if (track.IsArray()) {
      JsonArray items;
      for (const Json& each : track.Items()) items.push_back(AsGranted(each));
      return items;
    }
    for (const Json& entry : _backend.Get<Rewards>().Uncollected()) {
      const Json& item = entry["item"];
      if (entry["source"] == "zarnel_milestone" && item["id"] == track["id"] && item["type"] == track["type"])
        return item;
    }
    JsonObject members = track.Members();
    for (const auto& [name, part] : track.Members()) {
      if (part.IsArray()) members[name] = AsGranted(part);
    }
    return members;
  }

  struct Offer {
    std::int64_t Points;    // of the milestone
    std::int64_t Diamonds;  // the price, which rises along the track
  };

  std::optional<Offer> NextMilestone() const {
    std::int64_t price = 0;
    for (const Json& tier : _track["zarnel_tiers"].Items()) {
      for (const Json& milestone : tier["milestones"].Items()) {
        const auto points = milestone["amount"].As<std::int64_t>();
        price += 20;
        if (points > _player.Balance("zarnel")) return Offer{points, price};
      }
    }
    return std::nullopt;
  }

  ScriptedAnswer UnlockMilestone() {
    const auto next = NextMilestone();
    if (!next || !_player.Spend("diamonds", next->Diamonds))
      return Refusal(network::MeridialError::ChangesCantBeApplied, "The milestone is not for sale");
    _player.Add("zarnel", next->Points - _player.Balance("zarnel"));
    return Success(JsonObject{{"user", _player.ToJson()}});
  }

  // The player has what a tier brings as soon as he reaches it.
  void Grant(const Json& milestone) {
    auto& rewards = _backend.Get<Rewards>();
    const std::string points = milestone["amount"].ToString();
    const Json items = _backend.Get<AllocatedItems>().Current()["allocated_items"];
    for (const Json& each : milestone["rewards"].Items()) {
      if (!each["autocollect"].Or(false)) rewards.Grant("zarnel_milestone", points, Multiplied(each, items));
    }
    for (const Json& item : items.Items()) {
      for (const Json& boost : item["milestones"].Items()) {
        if (boost["amount"] != milestone["amount"]) continue;
        for (const Json& each : boost["rewards"].Items()) rewards.Grant("zarnel_milestone_boost", points, each);
      }
    }
  }

  // During a frenzy, some rewards are larger. A multiplier that a charm brings is only for its kind of mission.
  static Json Multiplied(const Json& reward, const Json& items) {
    for (const Json& item : items.Items()) {
      if (item["item_type"] != "reward_multiplier" || !item["mission_display_type"].IsNull()) continue;
      for (const Json& each : item["reward_type"].Items()) {
        if (each["type"] != reward["type"]) continue;
        const double value = reward["value"].As<double>() * item["value"].As<double>();
        return Merged(reward, JsonObject{{"value", static_cast<std::int64_t>(value)}});
      }
    }
    return reward;
  }

  const Json _track = _backend.File("data/zarnel_reward_set.json");
  std::int64_t _reached = _player.Balance("zarnel");
};

const FeatureOf<Zarnel> kZarnel;

}  // namespace
}  // namespace qs::sandbox
