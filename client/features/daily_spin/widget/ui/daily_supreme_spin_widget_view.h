/*
 * Declares the widget's view, which makes no decisions of its own: the presenter calls its setters
 * and listens to its one event.
 */
#pragma once

#include "client/gui/views/sub_view.h"
#include "client/gui/widgets/basic_tooltip.h"
#include "engine/ui/button.h"

namespace qs::daily_spin {

// The way from the lobby to the daily wheel. The lobby's template holds it.
class DailySupremeSpinWidgetView final : public views::SubView {
 public:
  Event<> OpenDailySpin;

  Ref<GameObject> Root{"_root"};
  Ref<GameObject> SpinReadyMarker{"_spinReadyMarker"};
  Ref<GameObject> DiamondsPanel{"_diamondsPanel"};
  Ref<Button> WidgetButton{"_button"};
  Ref<widgets::BasicTooltip> DiamondsTooltip{"_diamondsTooltip"};

  void Initialize() override;

  bool IsVisible() const { return _isVisible; }
  void SetWidgetVisible(bool isInCooldown);
  void HideWidget();
  void SetButtonInteractable(bool isInteractable) { WidgetButton->Interactable = isInteractable; }
  void SetDiamondsPanelVisible(bool isVisible);
  void ShowTooltip();
  // Asks the animator instead of keeping a flag, so the answer turns false when the tooltip hides
  // by itself.
  bool IsTooltipShown() const { return DiamondsTooltip->TooltipAnimator->GetBool("IsShown"); }

 private:
  // Follows the last call of SetWidgetVisible or HideWidget. Until the first one it is false,
  // whatever the template shows.
  bool _isVisible = false;
};

}  // namespace qs::daily_spin
