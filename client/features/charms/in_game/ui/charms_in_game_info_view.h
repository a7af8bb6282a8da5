#pragma once

#include "client/features/charms/parts/charms_info_detail_view.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"

namespace qs::charms {

// Details of the selected charm, which the player can unfold below the quick panel.
class CharmsInGameInfoView final : public CharmsInfoDetailView {
 public:
  Ref<Button> InfoButton{"_infoButton"};
  Ref<Animator> PanelAnimator{"_animator"};

  void Initialize() override;
  void ParentIsClosed();

  void ShowCharmInfo(const std::shared_ptr<CharmData>& charm, bool isActive) override;

 private:
  void TogglePanel();
  void OnAnimationEnded() { _isAnimationRunning = false; }

  bool _isPanelOpened = false;
  bool _isAnimationRunning = false;
};

}  // namespace qs::charms
