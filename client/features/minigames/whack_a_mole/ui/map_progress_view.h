#pragma once

#include <cstdint>
#include <vector>

#include "base/event.h"
#include "client/features/minigames/whack_a_mole/records.h"
#include "engine/motion/animator.h"
#include "engine/scene/fields.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::whack_a_mole {

class MapProgressPoint final : public Component {
 public:
  Sibling<Animator> PointAnimator;
  Ref<Button> TapArea{"_mapPointButton"};

  void SetState(MapPointState state);
};

class MapProgressLabel final : public Component {
 public:
  Sibling<Animator> LabelAnimator;
  Ref<Text> Amount{"_text"};
};

// The map of the stages, each with the largest prize of its wheel. The player can tap the stage that he has reached.
class MapProgressView final : public Component {
 public:
  struct Stage {
    Ref<MapProgressPoint> Point{"point"};
    Ref<MapProgressLabel> Label{"label"};
  };

  Event<> PointClicked;

  RecordList<Stage> Stages{"items"};

  // These change nothing unless they get a value for each stage.
  void SetAmounts(const std::vector<std::int64_t>& amounts);
  void SetStates(const std::vector<MapPointState>& states);

 private:
  void OnCreated() override;
};

}  // namespace qs::whack_a_mole
