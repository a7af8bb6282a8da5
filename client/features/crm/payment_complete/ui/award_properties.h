#pragma once

#include "engine/scene/fields.h"
#include "engine/scene/game_object.h"
#include "engine/ui/text.h"

namespace qs::crm {

// The parts of a popup that show one kind of award, and the new balance.
struct TimeAwardProperties {
  Ref<Text> AwardValueText{"AwardValueText"};
  Ref<Text> TotalValueText{"TotalValueText"};
  RefList<GameObject> AwardElements{"AwardElements"};

  void SetVisibility(bool isVisible);
};

struct AwardProperties : TimeAwardProperties {
  Ref<GameObject> PlusContainer{"_plusContainer"};  // the sign between this award and the next

  // Leaves the sign as it is if there are no award elements.
  void SetVisibility(bool isVisible);
};

}  // namespace qs::crm
