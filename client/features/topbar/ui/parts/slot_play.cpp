/*
 * Passes the start and end of a play to the bar and holds back the effect for mission progress
 * until the reels stop. An update of the objectives sets a flag, and the end of a spin or of the
 * play spends it.
 */
#include <algorithm>
#include <cmath>

#include "client/features/missions/mission.h"
#include "client/features/missions/missions_model.h"
#include "client/features/missions/objective.h"
#include "client/features/slots/unified_player.h"
#include "client/features/topbar/ui/top_bar_part.h"

namespace qs::topbar {
namespace {

using missions::IMissionsModel;
using missions::UpdatedObjectiveEventPayload;
using slots::IUnifiedPlayer;

constexpr float kProgressDetectionThreshold = 0.01f;

float ShareOf(const missions::ObjectiveTarget& target) {
  return static_cast<float>(target.Value) / static_cast<float>(*target.TargetValue);
}

bool HasProgressed(const UpdatedObjectiveEventPayload& objective) {
  const auto& before = objective.CachedObjective->Targets;
  const auto& now = objective.UpdatedObjective->Targets;
  // Targets are compared by position, up to the end of the shorter list.
  for (std::size_t i = 0; i < std::min(before.size(), now.size()); ++i) {
    // Without a target value on both sides there is no share to compare.
    if (!before[i]->TargetValue || !now[i]->TargetValue) continue;
    // Of a target of 100, a step from 10 to 15 is 0.05 and counts, while 10 to 10.5 would be 0.005
    // and does not. A fall counts like a rise.
    if (std::abs(ShareOf(*now[i]) - ShareOf(*before[i])) > kProgressDetectionThreshold) return true;
  }
  return false;
}

class SlotPlay final : public TopBarPart {
  void Start() override {
    _player.PlayStarted += {this, [this] { View().HandlePlayStarted(); }};
    _player.PlayEnded += {this, [this] { View().HandlePlayEnded(); }};
  }

  IUnifiedPlayer& _player = Inject<IUnifiedPlayer>();
};

// The backend reports progress while the reels still spin; the bar shows it after they stop.
class ObjectiveProgress final : public TopBarPart {
  void Start() override {
    _missions.ObjectivesUpdated += {this, &ObjectiveProgress::OnObjectivesUpdated};
    _player.SpinEnded += {this, [this](slots::SpinEndedPayload) { PlayPending(); }};
    _player.PlayEnded += {this, &ObjectiveProgress::PlayPending};
  }

  void OnObjectivesUpdated(const std::vector<UpdatedObjectiveEventPayload>& objectives) {
    // An empty update leaves the flag alone, and any other replaces it.
    if (!objectives.empty()) _shouldPlayProgressAnimation = std::ranges::any_of(objectives, HasProgressed);
  }
  void PlayPending() {
    // Reading also clears the flag, so a spin's end followed by the play's end runs the effect
    // once.
    if (std::exchange(_shouldPlayProgressAnimation, false)) View().PlayFxAnimation();
  }

  bool _shouldPlayProgressAnimation = false;
  IMissionsModel& _missions = Inject<IMissionsModel>();
  IUnifiedPlayer& _player = Inject<IUnifiedPlayer>();
};

}  // namespace

void AddSlotPlay(TopBarParts& parts) {
  parts.Add<SlotPlay>();
  parts.Add<ObjectiveProgress>();
}

}  // namespace qs::topbar
