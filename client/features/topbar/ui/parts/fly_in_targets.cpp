#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/topbar/ui/top_bar_part.h"

namespace qs::topbar {
namespace {

using effects::ICollectionAnimationModel;

// Rewards fly to the bar, except while a popup has its own targets for them.
class FlyInTargets final : public TopBarPart {
  void Start() override {
    _animations.AnimationTargetsRemoved += {this, &FlyInTargets::Register};
    Register();
  }

  void End() override {
    TopBarPart::End();  // first, or the event below would call our own Register
    if (HasView()) Remove();
    _animations.OnAnimationTargetsRemoved();
  }

  void Register() { _animations.RegisterTargets(View().GetCollectionAnimationTargets()); }
  void Remove() {
    for (const auto& each : View().GetCollectionAnimationTargets()) {
      if (each->RectTransform) _animations.RemoveTarget(each->CollectionItemType, *each->RectTransform);
    }
  }

  ICollectionAnimationModel& _animations = Inject<ICollectionAnimationModel>();
};

}  // namespace

void AddFlyInTargets(TopBarParts& parts) { parts.Add<FlyInTargets>(); }

}  // namespace qs::topbar
