/*
 * Pairs time extensions with the targets that can show them. Registering a target and the
 * TimeExtensionsUpdated event both lead to Evaluate, which parks an extension in _waiting until
 * its new expiry time is known, then moves it to _active and calls the target's callback.
 * AnimationFinished or the removal of the target takes it out again, and AllAnimationsCompleted
 * follows once both sets are empty.
 */
#include "client/features/rewards/allocated_items/impl/allocated_item_time_extension_animation_model.h"

#include <algorithm>

#include "client/features/rewards/allocated_items/allocated_item_time_extension.h"
#include "client/features/rewards/allocated_items/allocated_items_time_extension_model.h"

namespace qs::rewards {
namespace {

auto AffectsItem(int itemId) {
  return [itemId](const auto& extension) { return extension->AffectedItemId == itemId; };
}

}  // namespace

void AllocatedItemTimeExtensionAnimationModel::Initialize() {
  _extensions.TimeExtensionsUpdated += {this, &AllocatedItemTimeExtensionAnimationModel::EvaluateTargets};
}

void AllocatedItemTimeExtensionAnimationModel::Reset() {
  _active.clear();
  _waiting.clear();
}

void AllocatedItemTimeExtensionAnimationModel::RegisterAnimationTarget(const Object& target, int itemId,
                                                                       ShowAnimation show) {
  const auto known = std::ranges::find(_targets, &target, &Target::Owner);
  (known == _targets.end() ? _targets.emplace_back() : *known) = {&target, itemId, std::move(show)};
  EvaluateTargets();
}

void AllocatedItemTimeExtensionAnimationModel::UnRegisterAnimationTarget(const Object& target) {
  const auto known = std::ranges::find(_targets, &target, &Target::Owner);
  if (known == _targets.end()) return;
  // Copies the item id, because the erase below invalidates `known`.
  const auto affectsItem = AffectsItem(known->ItemId);
  _targets.erase(known);

  for (const auto& each : _active) {
    if (affectsItem(each)) _extensions.MarkTimeExtensionHandled(each);
  }
  const std::size_t dropped = std::erase_if(_active, affectsItem) + std::erase_if(_waiting, affectsItem);
  // No AnimationFinished will follow, so a listener would otherwise wait forever.
  if (dropped > 0 && !HasActiveTimeExtensionAnimation()) AllAnimationsCompleted();
}

void AllocatedItemTimeExtensionAnimationModel::AnimationFinished(
    std::shared_ptr<AllocatedItemTimeExtension> extension) {
  // Must come before the move, which leaves `extension` empty.
  _active.erase(extension);
  _extensions.MarkTimeExtensionHandled(std::move(extension));
  if (!HasActiveTimeExtensionAnimation()) AllAnimationsCompleted();
}

// Looks each target up again, because a callback may register or unregister targets.
void AllocatedItemTimeExtensionAnimationModel::EvaluateTargets() {
  for (const Target& each : std::vector(_targets)) {
    const auto current = std::ranges::find(_targets, each.Owner, &Target::Owner);
    if (current != _targets.end()) Evaluate(*current);
  }
}

// Takes the target by value, because Show may change _targets and so destroy the entry while its
// callback runs.
void AllocatedItemTimeExtensionAnimationModel::Evaluate(Target target) {
  const auto& extensions = _extensions.TimeExtensions();
  // Finds the oldest extension of the item. With two for item 7, the second gets its turn only
  // after the first is marked handled.
  const auto found = std::ranges::find_if(extensions, AffectsItem(target.ItemId));
  if (found == extensions.end() || _active.contains(*found)) return;

  // Shares ownership, since the callback may remove the extension from the list that `found`
  // points into.
  const auto extension = *found;
  if (extension->ExtendedExpireTime) {
    _waiting.erase(extension);
    // Inserted before the callback, which may call AnimationFinished at once. The other way round,
    // the extension would stay active after its end.
    _active.insert(extension);
    target.Show(extension);
  } else {
    _waiting.insert(extension);
  }
}

}  // namespace qs::rewards
