#pragma once

#include "base/event.h"
#include "engine/input/pointer_handlers.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs::piggybank {

// Explains the card of stamps until the player touches something else.
class PiggyBankShopPopupStampsTooltipView final : public Component, public ISelectHandler, public IDeselectHandler {
 public:
  Event<> OnViewDeselected;

  Ref<GameObject> TooltipContainer{"_tooltipContainer"};

  void SetActive(bool isShown);

  void OnSelect() override {}  // needed so that touching the tooltip keeps it selected
  void OnDeselect() override { OnViewDeselected(); }
};

}  // namespace qs::piggybank
