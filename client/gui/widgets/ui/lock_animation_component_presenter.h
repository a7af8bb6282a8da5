#pragma once

#include "client/gui/views/base_presenter.h"
#include "client/gui/widgets/lock_animation_component_view.h"
#include "client/gui/widgets/tooltip_manager.h"

namespace qs::widgets {

// Connects the padlock's tooltip to the tooltip manager, so that only one tooltip is open at a time.
class LockAnimationComponentPresenter final : public views::BasePresenter<LockAnimationComponentView>, public ITooltip {
 public:
  void Initialize() override;

  void ShowTooltip() override { View().ShowTooltip(); }
  void CloseTooltip() override { View().CloseIfOpened(); }
  void RegisterOpenedTooltip() { _tooltipManager.NotifyOpeningTooltip(*this); }

 private:
  ITooltipManager& _tooltipManager = Inject<ITooltipManager>();
};

}  // namespace qs::widgets
