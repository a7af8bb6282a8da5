#pragma once

#include <cstdint>

#include "base/event.h"
#include "client/features/minigames/snowy_adventure/records.h"
#include "client/features/minigames/wheel/milestone_wheel_view.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"
#include "engine/scene/game_object.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"

namespace qs::snowy_adventure {

// A bubble that tells the reward of a milestone for a while.
class MilestoneView final : public Component {
 public:
  Event<> Hidden;

  Ref<Text> RewardText{"_rewardText"};
  Setting<float> MaxShowingTime{"_maxShowingTime", 3};

  void Show(std::int64_t reward);
};

// What a milestone opens.
struct ObjectView {
  TemplateRef<MilestoneView> Bubble{"MilestoneView", Presence::Optional};
  FieldList<TemplateRef<minigames::MilestoneWheelView>> Wheels{"FortuneWheelView"};  // one for each stage
};

struct MilestoneConfigView {
  Record<ObjectView> ViewObject{"ViewObject"};
  Ref<Slider> MilestoneProgressBar{"MilestoneProgressBar"};
};

// The bars of the stage's milestones, and the bubbles and the wheel that they open. When the event opens, the bars fill
// one after the other.
class MilestoneManager final : public Component {
 public:
  Event<int, bool> MilestoneEntered;  // a bar has filled while the event opens: its index, and whether a reward is due
  Event<> WheelSpun;
  Event<> WheelClosed;  // without a spin

  RecordList<MilestoneConfigView> Views{"_milestoneConfigsView"};  // the last one has the wheels
  Setting<float> CandiesPerSecond{"_speedProgres", 0.1f};

  void SetStage(const StageConfig& stage);
  void SetWheel(const StageWheel& wheel) { _stage.Wheel = wheel; }
  void ResetProgressBars();
  // One more candy has reached the character. `fed` also counts those that are still flying.
  void Feed(std::int64_t fed);

  void ShowReward(int milestone);
  void ShowWheel();
  bool IsWheelOpen() const { return _popup && _popup->Get<minigames::MilestoneWheelView>(); }

 private:
  void OnUpdate(float seconds) override;
  Slider& BarOf(const MilestoneConfig& milestone) const { return *Views[milestone.Index].MilestoneProgressBar; }
  void ClosePopup();

  StageConfig _stage;
  std::size_t _entered = 0;  // how many bars have filled since the event opened
  bool _isOpening = true;    // until the first SetStage
  bool _hasReward = false;   // a reward waited for the player when the event opened, and has not been shown yet
  Handle<GameObject> _popup;
};

}  // namespace qs::snowy_adventure
