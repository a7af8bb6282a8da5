#pragma once

#include <cstdint>

#include "client/core/utils/collection_item_type.h"
#include "client/gui/widgets/localizable.h"
#include "engine/motion/animator.h"

namespace qs::missions {

// Tells which amount unlocks something. It hides after three seconds or at the next touch.
class LockedTooltip final : public Component {
 public:
  Ref<widgets::Localizable> Message{"Message"};  // its key has a placeholder for the amount
  Ref<Animator> TooltipAnimator{"Animator"};

  void Show(std::int64_t amount, effects::CollectionItemType type);
  void Hide();

 private:
  void OnCreated() override;
  void OnUpdate(float seconds) override;

  float _secondsLeft = 0;
  bool _isShown = false;
};

}  // namespace qs::missions
