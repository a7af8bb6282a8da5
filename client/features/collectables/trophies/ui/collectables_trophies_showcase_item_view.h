/*
 * Declares one showcase page, which keeps its trophy so that the showcase can ask for its status
 * later.
 */
#pragma once

#include <memory>

#include "base/container.h"
#include "base/task.h"
#include "client/gui/widgets/localizable.h"
#include "engine/motion/animator.h"

namespace qs::collectables {

class ICollectablesViewAssetsManager;
class TrophyData;

// A page of the showcase.
class CollectablesTrophiesShowcaseItemView final : public Component {
 public:
  Ref<qs::Animator> Animator{"_animator"};
  Ref<GameObject> TrophyContainer{"_trophyContainer"};
  Ref<widgets::Localizable> StatusText{"_trophyStatusText"};

  void SetupView(std::shared_ptr<TrophyData> trophy, bool isSeasonActive);

  // Each ends with its animation.
  Task<> PlayShowAnimation(bool isNext);
  Task<> PlayHideAnimation(bool isNext);

  // Valid only after SetupView, because the pointer is null until then and is dereferenced without
  // a check.
  const TrophyData& Trophy() const { return *_trophy; }

 private:
  // Shared ownership keeps the trophy alive as long as the page.
  std::shared_ptr<TrophyData> _trophy;

  ICollectablesViewAssetsManager& _pictures = Inject<ICollectablesViewAssetsManager>();
};

}  // namespace qs::collectables
