/*
 * Keeps a copy of the stage and moves the bars towards its values frame by frame. SetStage and
 * Feed only change the goals once the event is open, and OnUpdate does the filling; during the
 * opening it also raises MilestoneEntered for bars that count as reached. Bubbles and wheels share
 * one popup handle, so opening either closes what was there before.
 */
#include "client/features/minigames/snowy_adventure/ui/milestone_manager.h"

#include <algorithm>
#include <utility>

#include "client/core/utils/timing/timer.h"
#include "client/features/liveops/runtime/event_texts.h"

namespace qs::snowy_adventure {

void MilestoneView::Show(std::int64_t reward) {
  Owner().SetActive(true);
  RewardText->SetText(liveops::StyledAmountText(reward));
  utils::SetTimeout(*this, {this, [this] { Hidden(); }}, MaxShowingTime);
}

void MilestoneManager::SetStage(const StageConfig& stage) {
  _stage = stage;
  // Decided only by the first SetStage: a later stage must not announce a waiting reward again. A
  // full milestone counts only if it is not pending and the stage cannot be reset.
  if (const MilestoneConfig* open = stage.OpenMilestone(); open && _isOpening) {
    _hasReward = open->IsUncollected || (open->IsFull() && !open->IsPending && !stage.IsResettable);
  }
  for (const MilestoneConfig& each : _stage.Milestones) {
    Slider& bar = BarOf(each);
    bar.MinValue = 0;
    bar.MaxValue = static_cast<float>(each.MaxValue);
    // The first time, bars start at 0 for OnUpdate to fill; later they jump to their values.
    bar.SetValueSilently(_isOpening ? 0 : static_cast<float>(each.CurrentValue));
  }
  _isOpening = false;
}

void MilestoneManager::ResetProgressBars() {
  // The stored values must go to 0 as well, or OnUpdate would fill the open bar again.
  for (MilestoneConfig& each : _stage.Milestones) {
    each.CurrentValue = 0;
    BarOf(each).SetValueSilently(0);
  }
}

void MilestoneManager::Feed(std::int64_t fed) {
  const auto open = std::ranges::find(_stage.Milestones, false, &MilestoneConfig::IsComplete);
  // Suppose the value is 3 and two candies are flying, so `fed` is 5: the landings give 4 and 5.
  // If SetStage has already brought it to 5 in between, the minimum keeps it there instead of
  // counting a candy twice.
  if (open != _stage.Milestones.end()) open->CurrentValue = std::min(open->CurrentValue + 1, fed);
}

void MilestoneManager::OnUpdate(float seconds) {
  const bool isEntering = _entered < _stage.Milestones.size();
  const MilestoneConfig* milestone = isEntering ? &_stage.Milestones[_entered] : _stage.OpenMilestone();
  if (!milestone) return;
  Slider& bar = BarOf(*milestone);
  const float goal = static_cast<float>(milestone->CurrentValue);
  const float value = bar.Value() + CandiesPerSecond * seconds;
  bar.SetValueSilently(std::min(value, goal));
  // The value has to pass the goal, not just meet it. An empty milestone with goal 0 is thus
  // passed in the first frame that adds anything, and the next bar starts one frame later.
  if (!isEntering || value <= goal) return;
  ++_entered;
  if (milestone->IsFull() || milestone->IsWheel) {
    // For a complete milestone the exchange is not evaluated, so the waiting reward is kept for
    // the first reached one that is incomplete.
    MilestoneEntered(milestone->Index, !milestone->IsComplete && std::exchange(_hasReward, false));
  }
}

// A milestone without a bubble still closes the open popup.
void MilestoneManager::ShowReward(int milestone) {
  ClosePopup();
  const auto& original = Views[milestone].ViewObject->Bubble;
  if (!original) return;
  auto& bubble = original.Create(&Owner());
  _popup = &bubble.Owner();
  // Its time can still run out in the frame in which something else has replaced it.
  bubble.Hidden += {this, [this, &bubble] {
                      if (_popup == &bubble.Owner()) ClosePopup();
                    }};
  bubble.Show(_stage.Milestones.at(milestone).RewardValue);
}

void MilestoneManager::ShowWheel() {
  ClosePopup();
  const auto& wheels = Views[Views.size() - 1].ViewObject->Wheels;
  // Stage numbers count from 1, and late stages share the last wheel: with three wheels, stage 2
  // takes index 1 and stage 5 takes index 2. It needs at least one wheel and a stage number of at
  // least 1.
  auto& wheel = wheels[std::min<std::size_t>(_stage.StageNumber, wheels.size()) - 1].Create(&Owner());
  _popup = &wheel.Owner();
  wheel.SpinCompleted += {this, [this] {
                            // Closed before the event is raised, so that IsWheelOpen is already
                            // false for its handlers.
                            ClosePopup();
                            WheelSpun();
                          }};
  wheel.Closed += {this, [this] {
                     ClosePopup();
                     WheelClosed();
                   }};
  wheel.Show(_stage.Wheel.Prizes, _stage.Wheel.IsLocked);
}

void MilestoneManager::ClosePopup() {
  if (_popup) Destroy(*std::exchange(_popup, nullptr));
}

}  // namespace qs::snowy_adventure
