#pragma once

namespace qs::persistence_missions {

enum class PersistenceBarState {
  Initial,            // nothing is drawn yet
  AnimatingProgress,  // the fill moves towards its target
  CollectingReward,   // the reward of a reached milestone flies away
  MissionCompleted,   // the countdown and the fill stay as they are
  Normal,
  MilestoneCompleted,  // only the bar of a map: the animation of a reached milestone plays
};

}  // namespace qs::persistence_missions
