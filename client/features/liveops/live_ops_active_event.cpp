/*
 * Copies server records into the event objects that screens keep. Three kinds of record can update
 * an event, and each hands its nested progress, and in two cases its balance, to the part that
 * holds it. A nested record that is null leaves its part untouched.
 */
#include "client/features/liveops/live_ops_active_event.h"

#include <algorithm>
#include <utility>

#include "api/liveops/records.h"
#include "base/parse_number.h"

namespace qs::liveops {
namespace {

constexpr TimeSpan kEarlyEnd(10 * TimeSpan::kTicksPerSecond);

template <class Part, class Record>
void UpdateIfPresent(Part& part, const std::shared_ptr<const Record>& record) {
  if (record) part.Update(*record);
}

}  // namespace

void LiveOpsEventBalance::Update(const api::liveops::IBalance& balance) {
  Enabled = balance.Enabled;
  Name = balance.Name;
  ImageUrl = balance.ImageUrl;
  HasReachedMaxLimit = balance.Amount >= balance.MaxLimit;
  ServerAmount.Set(balance.Amount);
  // exchange returns the old flag, so only the first amount goes straight to the display. If 10
  // arrives and then 13, the display stays at 10 until SynchronizeDisplayAmount moves it to 13
  // with a delta of 3.
  if (!std::exchange(IsKnown, true)) DisplayAmount.Set(balance.Amount);
}

void LiveOpsEventProgress::Update(const api::liveops::IProgress& progress) {
  Enabled = progress.Enabled;
  ResetOnCompletion = progress.ResetOnCompletion;
  Percent = progress.Percent;
  ImageUrl = progress.ImageUrl;
}

void LiveOpsActiveEvent::Update(const api::liveops::IActiveEvents& event) {
  FirstOpen = event.FirstOpen;
  EventInstance = event.EventInstance;
  EventButtonUrl = event.EventButtonUrl;
  EventButtonWidth = event.EventButtonWidth;
  EventButtonHeight = event.EventButtonHeight;
  EventNotificationUrl = event.EventNotificationUrl;
  EventNotificationWidth = event.EventNotificationWidth;
  EventNotificationHeight = event.EventNotificationHeight;
  // The event ends ten seconds early here: 16:00:00 becomes 15:59:50. Raising the date to at least
  // kMin plus ten seconds keeps the subtraction from going below kMin.
  if (event.EndDate) EndDate = std::max(*event.EndDate, DateTime::kMin + kEarlyEnd) - kEarlyEnd;
  UncollectedRewards = event.UncollectedRewards;
  Tags = event.Tags;
  UnseenCollectibles = event.UnseenCollectibles;
  EventRewardUrl = event.EventRewardUrl;
  EventRewardHeight = event.EventRewardHeight;
  EventRewardWidth = event.EventRewardWidth;
  UpdateIfPresent(Progress, event.Progress);
  UpdateIfPresent(Balance, event.Balance);
}

void LiveOpsActiveEvent::Update(const api::liveops::ILiveOpsEventUpdate& update) {
  InternalName = update.InternalName;
  // An id that is not a number leaves the present one in place.
  Id = TryParseNumber<int>(update.Id).value_or(Id);
  UnseenCollectibles = update.UnseenCollectibles;
  UncollectedRewards = update.UncollectedRewards;
  UpdateIfPresent(Progress, update.Progress);
  UpdateIfPresent(Balance, update.Balance);
}

void LiveOpsActiveEvent::Update(const api::liveops::ILiveOpsEventProgress& update) {
  UpdateIfPresent(Progress, update.Progress);
}

}  // namespace qs::liveops
