#pragma once

#include <memory>

#include "client/features/piggybank/topbar/ui/piggy_banks_icon_source.h"
#include "engine/graphics/particle_system.h"
#include "engine/motion/animator.h"
#include "engine/scene/operation.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"

namespace qs::views {
class TransitionAnimationUtility;
}

namespace qs::piggybank {

// The picture of one piggy bank in the top bar. It shows how full the bank is, and moves when the bank gets something.
class PiggyBankTopBarWidgetView final : public Component {
 public:
  Ref<Image> Icon{"_image"};
  Ref<ParticleSystem> OverflowParticles{"_overflowParticles"};

  // Follows the bank from now on.
  void Initialise(std::shared_ptr<IPiggyBank> bank, std::shared_ptr<const PiggyBanksIconSource> icons);
  void ShowProgress(bool overflows);

 private:
  void OnCreated() override;
  void OnDisabled() override;

  void UpdateIcon();
  // The animation calls these two, so that the picture can leave the bar.
  void OverrideSortingLayer() { _canvas->OverrideSorting = true; }
  void ResetSortingLayer() { _canvas->OverrideSorting = false; }

  Sibling<Animator> _animator;
  Sibling<Canvas> _canvas;
  Operation _overrideSortingLayer{"AnimationCallOverrideSortingLayer",
                                  &PiggyBankTopBarWidgetView::OverrideSortingLayer};
  Operation _resetSortingLayer{"AnimationCallResetSortingLayer", &PiggyBankTopBarWidgetView::ResetSortingLayer};
  std::shared_ptr<views::TransitionAnimationUtility> _contribution;
  std::shared_ptr<IPiggyBank> _bank;
  std::shared_ptr<const PiggyBanksIconSource> _icons;
};

}  // namespace qs::piggybank
