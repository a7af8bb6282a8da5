/*
 * Keeps the targets that can show an animation, and how far each extension has come. An extension
 * is in at most one of the two sets: it goes from _waiting to _active when its new expiry time is
 * known, or straight to _active if that is already there.
 */
#pragma once

#include <set>
#include <vector>

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/rewards/allocated_items/allocated_item_time_extension_animation_model.h"

namespace qs::rewards {

class IAllocatedItemsTimeExtensionModel;

class AllocatedItemTimeExtensionAnimationModel final : public Model, public IAllocatedItemTimeExtensionAnimationModel {
 public:
  void Initialize() override;
  void Reset() override;

  bool HasActiveTimeExtensionAnimation() const override { return !_active.empty() || !_waiting.empty(); }
  void RegisterAnimationTarget(const Object& target, int itemId, ShowAnimation show) override;
  void UnRegisterAnimationTarget(const Object& target) override;
  void AnimationFinished(std::shared_ptr<AllocatedItemTimeExtension> extension) override;

 private:
  struct Target {
    const Object* Owner;  // only compared
    int ItemId;
    ShowAnimation Show;
  };

  void EvaluateTargets();
  void Evaluate(Target target);

  IAllocatedItemsTimeExtensionModel& _extensions = Inject<IAllocatedItemsTimeExtensionModel>();
  // Holds one entry per owner. Reset leaves them in place, so a target stays until it is
  // unregistered.
  std::vector<Target> _targets;
  std::set<std::shared_ptr<AllocatedItemTimeExtension>> _active;
  std::set<std::shared_ptr<AllocatedItemTimeExtension>> _waiting;  // these have a target, but no new expiry time yet
};

}  // namespace qs::rewards
