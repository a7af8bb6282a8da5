/*
 * Flies plain rewards to their counters, waits for them to land and, if packs were among the
 * rewards, collects the packs from the backend and hands them to the reveal command. Both Execute
 * overloads only start a coroutine and return. The shorter one ends with
 * SynchroniseNonRewardPacks; the longer one goes on to CollectRewardPacks and the reveal. The
 * callbacks tell the caller which stage was reached.
 */
#include "client/features/rewards/reveal/impl/synchronise_and_reveal_rewards_command.h"

#include <utility>

#include "base/promise_bridge.h"
#include "base/scope_guard.h"
#include "client/core/app/alarm_scheduler.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/rewards/collectable_boxes.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"
#include "client/gui/views/loading_process.h"
#include "engine/waits.h"

namespace qs::rewards {

void SynchroniseAndRevealRewardsCommand::Execute(RewardSeq rewards, Vector3 buttonPosition, CancellationToken token,
                                                 Action onComplete) {
  const auto [plain, packs] = UncollectedRewardsUtilities::SplitRewardPacks(rewards);
  Spawn(SynchroniseNonRewardPacks(plain, buttonPosition, Linked(token), std::move(onComplete)));
}

void SynchroniseAndRevealRewardsCommand::Execute(RewardSeq rewards, Vector3 buttonPosition, RewardSourceType source,
                                                 CancellationToken token, bool revealOrbsInPopupsUpper,
                                                 Action onSynchroniseComplete, Action onRewardPackRevealStarted,
                                                 Action onNothingToReveal) {
  Spawn(SyncAndRevealRewards(std::move(rewards), buttonPosition, source, Linked(token), revealOrbsInPopupsUpper,
                             std::move(onSynchroniseComplete), std::move(onRewardPackRevealStarted),
                             std::move(onNothingToReveal)));
}

CancellationToken SynchroniseAndRevealRewardsCommand::Linked(const CancellationToken& token) const {
  return CancellationSource({token, Token()}).Token();
}

Task<> SynchroniseAndRevealRewardsCommand::SynchroniseNonRewardPacks(RewardSeq rewards, Vector3 buttonPosition,
                                                                     CancellationToken token, Action onComplete) {
  _collection.SynchroniseRewards(std::move(rewards), buttonPosition, true, false);
  // Cancellation only cuts the wait short. It is caught so that `onComplete` runs then as well;
  // any other exception passes through and skips it.
  try {
    co_await WaitForFlights(std::move(token));
  } catch (const OperationCancelledException&) {
  }
  onComplete();
}

// Looks at collection flights only. Time extensions, and flights that outlast the limit, are
// waited for by ShowRewardPackRevealCommand before it opens.
Task<> SynchroniseAndRevealRewardsCommand::WaitForFlights(CancellationToken token) {
  // Shared, because the alarm's callback and the condition below each keep their own copy of the
  // pointer.
  const auto isTimedOut = std::make_shared<bool>(false);
  const auto alarm = _alarms.ScheduleAlarm(MaxDurationForCollectionAnimation, [isTimedOut] { *isTimedOut = true; });
  // Runs on each way out, also when the wait throws. If the rewards land after two seconds, the
  // alarm does not stay scheduled for the other three.
  const ScopeGuard stop([&] { alarm->Cancel(); });
  co_await WaitUntil([=, this] { return *isTimedOut || !_flights.HasActiveCollectionAnimation(); }, std::move(token));
}

Task<> SynchroniseAndRevealRewardsCommand::SyncAndRevealRewards(RewardSeq rewards, Vector3 buttonPosition,
                                                                RewardSourceType source, CancellationToken token,
                                                                bool revealOrbsInPopupsUpper,
                                                                Action onSynchroniseComplete,
                                                                Action onRewardPackRevealStarted,
                                                                Action onNothingToReveal) {
  // Judged by the rewards that the caller passed, not by what the backend returns later.
  const bool hasBoxes = CollectableBoxes::HasCollectableBoxes(rewards);
  const auto [plain, packs] = UncollectedRewardsUtilities::SplitRewardPacks(rewards);
  co_await SynchroniseNonRewardPacks(plain, buttonPosition, token, std::move(onSynchroniseComplete));
  // Without packs, neither of the two reveal callbacks is called.
  if (packs.empty()) co_return;
  std::shared_ptr<const RewardPacksPayload> payload;
  try {
    payload = co_await CollectRewardPacks(source, token);
  } catch (...) {
    // After a cancellation the caller hears nothing more. After any other failure it is told that
    // no reveal will come, and the exception still goes on to whatever handles failures of spawned
    // tasks.
    if (!token.IsCancelled()) onNothingToReveal();
    throw;
  }
  // A missing payload is an ordinary outcome here, not an error.
  if (!payload) co_return onNothingToReveal();
  onRewardPackRevealStarted();
  _reveal.Execute(std::move(payload),
                  {.OpenOnPopupsUpper = revealOrbsInPopupsUpper, .ShouldOpenCollectablesHomeAfterReveal = hasBoxes});
}

// Throws OperationCancelledException when cancelled. The collection itself then still goes on.
Task<std::shared_ptr<const RewardPacksPayload>> SynchroniseAndRevealRewardsCommand::CollectRewardPacks(
    RewardSourceType source, CancellationToken token) {
  // SynchroniseNonRewardPacks swallows a cancellation, so one that came during the flights takes
  // effect only here, before the backend is asked for anything.
  token.ThrowIfCancelled();
  // Lives until this coroutine ends, whether with a result, a failure or a cancellation.
  const views::LoadingProcess loading(_interactions, false);
  const auto result =
      co_await ToTask(_collection.GetLatestUncollectedRewardsAndCollectRewardsFromSourceType(source, false), token);
  co_return result.Payload;
}

}  // namespace qs::rewards
