/*
 * Plays the flight of one reward between two points as a task that ends when the flight reports
 * completion. It picks the item type, fills a payload and hands it to the model; the payload's
 * callback then completes the task, unless the token cancels it first.
 */
#include "client/features/fly_ins/collection_animation_helper.h"

#include <utility>

#include "api/shared/records.h"
#include "base/completion_source.h"
#include "base/log/log.h"
#include "client/features/fly_ins/collection_animation_extensions.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/fly_ins/collection_animation_payload.h"

namespace qs::effects {
namespace {

ICollectionAnimationModel::Payload PayloadFor(const std::shared_ptr<rewards::IReward>& reward) {
  if (rewards::TypeOf(reward) != rewards::RewardType::RewardPack) return std::make_shared<CollectionAnimationPayload>();
  const auto orb = std::make_shared<FlyingOrbCollectionAnimationPayload>();
  orb->RewardPackSourceType = rewards::RewardSourceType::Unknown;
  // If the cast fails or the pack has no value, the asset id keeps its default and the orb is
  // still sent.
  const auto pack = std::dynamic_pointer_cast<api::shared::IRewardPackReward>(reward);
  if (pack && pack->Value) orb->RewardPackAssetId = pack->Value->AssetId;
  return orb;
}

}  // namespace

Task<> CollectionAnimationHelper::PlayCollectionAnimationAsync(std::shared_ptr<rewards::IReward> reward, Vector3 from,
                                                               Vector3 to, CancellationToken token) {
  const CollectionItemType type = CollectionAnimationExtensions::GetCollectionItemType(reward);
  if (type == CollectionItemType::Unknown) {
    Log::Warn(this, "collection animation is not supported for this reward type:{0}", rewards::TypeOf(reward));
    // An unsupported reward ends the task normally, so a caller cannot tell it from a finished
    // flight except by the log.
    co_return;
  }
  auto payload = PayloadFor(reward);
  payload->From = from;
  payload->To = to;
  payload->CollectionItemType = type;
  payload->DoNotSyncBalance = true;
  payload->HasCustomDestination = true;

  // Only the payload owns the completion, so that a dropped flight does not leave this coroutine waiting forever.
  auto completion = std::make_shared<CompletionSource<>>();
  const std::weak_ptr pending = completion;
  // The task must be taken before the next statement moves the completion away.
  const Task<> landed = completion->GetTask();
  payload->AnimationCompleteCallback = [completion = std::move(completion)] { completion->TrySetResult(); };
  _model.CreateCollectionAnimation(std::move(payload));

  const auto registration = token.Register([pending] {
    // The weak pointer keeps the registration from owning the completion. Landing and cancelling
    // both use a Try call, so whichever comes second changes nothing.
    if (const auto held = pending.lock()) held->TrySetCancelled();
  });
  co_await landed;
}

}  // namespace qs::effects
