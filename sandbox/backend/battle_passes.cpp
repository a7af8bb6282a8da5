#include <algorithm>
#include <utility>

#include "sandbox/backend/feature.h"

namespace qs::sandbox {
namespace {

// Changed only by pushes/battle_passes_progress.json and the like.
class BattlePasses final : public Feature {
 public:
  explicit BattlePasses(Backend& backend)
      : Feature(backend), _passes(backend.File("data/battle_passes.json")["battle_passes"].Items()) {
    backend.Route("POST /battle_passes/status",
                  [this](const Request&) { return Success(JsonObject{{"battle_passes", _passes}}); });
    backend.OnAnnounced("battle_passes_progress", [this](const Json& event) {
      for (const Json& each : event["battle_passes"].Items()) Follow(each);
    });
  }

 private:
  static Json* Find(JsonArray& records, const Json& id) {
    const auto found = std::ranges::find_if(records, [&](const Json& each) { return each["id"] == id; });
    return found == records.end() ? nullptr : &*found;
  }
  void Follow(const Json& change) {
    Json* pass = Find(_passes, change["id"]);
    if (!pass) return;
    JsonObject members = pass->Members();
    members["current_amount"] = change["current_amount"];
    members["current_level"] = change["current_level"];
    JsonArray tiers = members["tiers"].Items();
    for (const Json& each : change["tiers"].Items()) {
      if (Json* tier = Find(tiers, each["id"])) {
        JsonObject changed = tier->Members();
        changed["status"] = each["status"];
        *tier = std::move(changed);
      }
    }
    members["tiers"] = std::move(tiers);
    *pass = std::move(members);
  }

  JsonArray _passes;
};

const FeatureOf<BattlePasses> kBattlePasses;

}  // namespace
}  // namespace qs::sandbox
