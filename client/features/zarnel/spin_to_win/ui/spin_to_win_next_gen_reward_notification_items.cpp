/*
 * Puts a won reward into a banner and finds the banner template for an event subtype. The config
 * chooses by subtype, while each banner checks the type of the reward itself, so a mismatch
 * between the two leaves the banner unchanged.
 */
#include "client/features/zarnel/spin_to_win/ui/spin_to_win_next_gen_reward_notification_items.h"

#include <algorithm>

#include "api/shared/records.h"
#include "base/format.h"
#include "client/features/rewards/packs/reward_pack_id.h"

template class qs::KnownComponent<qs::zarnel::SpinToWinNextGenRewardNotificationZarnel>;
template class qs::KnownComponent<qs::zarnel::SpinToWinNextGenRewardNotificationRewardPack>;

namespace qs::zarnel {

using rewards::RewardType;

std::int64_t SpinToWinRewardNotificationData::Amount() const {
  // The cast of a null Reward gives null, so a notification without a reward also counts as 0.
  const auto* points = dynamic_cast<api::shared::IValueReward*>(Reward.get());
  return points ? points->Value : 0;
}

void SpinToWinNextGenRewardNotificationZarnel::ConfigureNotification(
    const SpinToWinRewardNotificationData& notification) {
  if (rewards::TypeOf(notification.Reward) != RewardType::Zarnel) return;
  NotificationText->SetText(Format("+{0} Zarnel", notification.Amount()));
}

void SpinToWinNextGenRewardNotificationRewardPack::ConfigureNotification(
    const SpinToWinRewardNotificationData& notification) {
  const auto* reward = dynamic_cast<api::shared::IRewardPackReward*>(notification.Reward.get());
  // Covers a missing reward, one of another type and a pack reward without its pack.
  if (!reward || !reward->Value) return;
  RewardIcon->SetSprite(Icons->GetAsset(reward->Value->AssetId));
  NotificationText->SetText(Format("+{0} {1}", reward->Value->Amount,
                                   rewards::RewardPacksExtensions::GetRewardPackAssetIdBasedName(*reward->Value)));
}

const TemplateRef<SpinToWinNextGenRewardNotificationBaseItem>*
SpinToWinNextGenRewardNotificationItemConfig::GetRewardNotificationItem(const std::string& eventSubtype) const {
  // The first match wins, so a later template with the same type is not reached.
  const auto found = std::ranges::find_if(
      RewardNotificationItems, [&](const auto& each) { return *each.Original().NotificationType == eventSubtype; });
  return found == RewardNotificationItems.end() ? nullptr : &*found;
}

namespace {
// The comma expression makes the call part of initialising this constant; the value true only
// gives it something to store.
const bool kNotificationItemStandsIn =
    (ComponentType::UseStandIn<SpinToWinNextGenRewardNotificationBaseItem, SpinToWinNextGenRewardNotificationZarnel>(),
     true);
}  // namespace

}  // namespace qs::zarnel
