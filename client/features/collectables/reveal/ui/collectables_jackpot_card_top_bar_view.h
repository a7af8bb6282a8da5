#pragma once

#include "base/container.h"
#include "base/task.h"
#include "client/gui/views/base_view.h"
#include "engine/motion/animator.h"
#include "engine/ui/image.h"

namespace qs::collectables {

class ICollectablesSeasonalAssetsDownloadManager;

// A letter of the jackpot set that the player has won.
class CollectablesJackpotCardTopBarView final : public views::BaseView {
 public:
  Ref<Image> LetterImage{"_image"};
  Ref<Animator> LetterAnimator{"_animator"};
  Setting<float> AnimationTime{"_animationTime"};

  void SetView(int letterIndex);
  // Completes when the letter is fully shown.
  Task<> PlayAnimation();

 private:
  ICollectablesSeasonalAssetsDownloadManager& _assets = Inject<ICollectablesSeasonalAssetsDownloadManager>();
};

}  // namespace qs::collectables
