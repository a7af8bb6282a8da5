#pragma once

#include <string>

#include "client/features/liveops/panels/ui/lateral_panel_slot_view.h"
#include "client/gui/views/unfolding_menu.h"
#include "engine/ui/canvas.h"

namespace qs::liveops {

// The panel of a slot game in portrait. It folds into a button that counts what is in it.
class LateralPanelSlotPortraitView final : public LateralPanelSlotView, public views::IUnfoldingMenu {
 public:
  Ref<RectTransform> Container{"_container"};  // a touch outside of it folds the panel
  Ref<Button> CollapsableButton{"_collapsableButton"};
  Ref<Text> CounterText{"_textCounter"};
  Ref<Animator> WidgetAnimator{"_widgetAnimator"};
  Ref<Canvas> ButtonCanvas{"_buttonCanvas"};
  Ref<Canvas> LiveOpsCanvas{"_liveOpsCanvas"};

  void Initialize() override;
  void Configure(LateralPanelConfig config) override;
  void ChangeEnabledState(bool isEnabled) override { CollapsableButton->Interactable = isEnabled; }
  void SetIsProgressPackAvailable(bool isAvailable) override;
  void OnUpdate(float) override;
  bool TryClose() override;

  static std::string TextOfCount(std::size_t count);

 private:
  void InitializeSidePanel() override;
  void OnHasCrmButtonChanged(bool hasButton) override;
  void OnFrenzyButtonChanged(bool isShown);

  void SetUpCollapseButton();
  void Expand();
  void SetExpanded(bool isExpanded);
  void ShowCanvas(bool isExpanded);
  bool HasCrmButton() const { return Config().IsCrmInSlotAvailable && IsCrmButtonPresent(); }

  bool _isCollapsed = true;
  bool _isAnimating = false;
};

}  // namespace qs::liveops
