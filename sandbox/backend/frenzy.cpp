#include <utility>

#include "sandbox/backend/allocated_items.h"
#include "sandbox/backend/missions.h"

namespace qs::sandbox {
namespace {

constexpr const char* kFrenzyItem = "951";

// A frenzy runs while the player has its item, which is in the ticket of pushes/frenzy_ticket.json. Its mission comes
// and goes with it.
class Frenzy final : public Feature {
 public:
  explicit Frenzy(Backend& backend) : Feature(backend) {}

  void Step(float) override {
    const bool isRunning = _backend.Get<AllocatedItems>().Has(kFrenzyItem);
    if (std::exchange(_isRunning, isRunning) == isRunning) return;
    auto& missions = _backend.Get<Missions>();
    const Json mission = _backend.File("data/frenzy_mission.json");
    isRunning ? missions.Add(mission) : missions.Remove(mission["instance_id"].As<std::string>());
  }

 private:
  bool _isRunning = false;
};

const FeatureOf<Frenzy> kFrenzy;

}  // namespace
}  // namespace qs::sandbox
