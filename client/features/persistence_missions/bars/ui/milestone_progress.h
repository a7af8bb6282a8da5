#pragma once

#include <memory>

#include "client/features/rewards/reward_types.h"

namespace qs {
class GameObject;
}
namespace qs::missions {
struct Mission;
}
namespace qs::rewards {
class RewardsListView;
}
namespace qs::widgets {
class BaseProgressBar;
}

// What the bars with a row of milestones, one an objective, compute alike.
namespace qs::persistence_missions {

// The position of the objective that the player is working on. After the last objective it stays there.
int FindCurrentMilestone(const missions::Mission& mission);

// How much of the bar is filled if the given milestone is the current one, from 0 to 1. Each objective has an equal
// share.
float CalculateFill(const missions::Mission& mission, int currentMilestone);

// Whether the bar shows that the mission can be played again.
bool HasReplaysLeft(const missions::Mission& mission);

// The reward that stands for all of a milestone: the one with the highest priority. Null without rewards.
std::shared_ptr<rewards::IReward> FindTopReward(const rewards::RewardList& rewards);

// Shows the top reward, and whether there are more.
void ShowTopReward(rewards::RewardsListView& view, GameObject& moreRewardsIndicator,
                   const rewards::RewardList& rewards);

// Moves a bar towards a target within a second, slowly at first.
class FillAnimation {
 public:
  // Returns whether the bar has reached the target. A bar beyond its target has too, and stays where it is.
  bool Advance(widgets::BaseProgressBar& bar, float target, float seconds);
  void Reset() { _time = 0; }

 private:
  float _time = 0;
};

}  // namespace qs::persistence_missions
