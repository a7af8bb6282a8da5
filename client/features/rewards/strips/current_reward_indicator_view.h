#pragma once

#include "engine/scene/fields.h"
#include "engine/scene/game_object.h"

namespace qs::rewards {

// One of the dots that show how far a strip has moved.
class CurrentRewardIndicatorView final : public Component {
 public:
  Ref<GameObject> EnabledObject{"_enabledObject"};  // seen while the dot is lit

  void SetLit(bool isLit) { EnabledObject->SetActive(isLit); }
};

}  // namespace qs::rewards
