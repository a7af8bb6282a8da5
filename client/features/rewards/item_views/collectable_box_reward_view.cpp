/*
 * Shows card boxes as a count and wildcards as points. Each way of configuring the view first
 * calls ShowKindOf, which switches the pictures and tells which text is needed. For a list, the
 * first reward decides the kind for all. A reward that cannot be shown is logged and leaves the
 * text as it was.
 */
#include "client/features/rewards/item_views/collectable_box_reward_view.h"

#include "api/shared/records.h"
#include "base/format.h"
#include "base/log/log.h"
#include "client/core/utils/currency_format_util.h"
#include "engine/scene/game_object.h"

namespace qs::rewards {
namespace {

using api::shared::ICollectablesBoxReward;

// Other rewards and boxes without a value are left out first, so valueOf may read Value without a
// check.
template <class ValueOf>
std::int64_t SumOfBoxes(const RewardSeq& rewards, ValueOf valueOf) {
  return rewards.OfType<ICollectablesBoxReward>()
      .Where([](const auto& box) { return box->Value != nullptr; })
      .Sum([&](const auto& box) -> std::int64_t { return valueOf(*box); });
}

}  // namespace

std::optional<bool> CollectableBoxRewardView::ShowKindOf(const std::shared_ptr<IReward>& reward) {
  // A null reward ends in the warning too, since casting null gives null.
  const auto box = std::dynamic_pointer_cast<ICollectablesBoxReward>(reward);
  if (!box) {
    Log::Warn(this,
              "CollectableBoxRewardView supports only rewards of type IReward<ICollectablesBoxAward>, which is not a "
              "case for {0}",
              TypeOf(reward));
    return std::nullopt;
  }
  if (!box->Value) {
    Log::Warn(this, "CollectablesBoxAward is null in the provided reward. Possibly a mis-configuration");
    return std::nullopt;
  }
  // The two pictures always get opposite states, so nothing remains of the kind shown before.
  CollectablesBoxAward->SetActive(!box->Value->Wildcard);
  WildCardAward->SetActive(box->Value->Wildcard);
  return box->Value->Wildcard;
}

void CollectableBoxRewardView::ShowPoints(std::int64_t points) {
  // The points are shortened first and then inserted: with the default format, "950" becomes "950
  // PTS".
  Amount->SetText(qs::Format(*WildCardShardCountFormat,
                             utils::CurrencyFormatUtil::FormatWithShrunkValues(points, ShrunkValueThreshold)));
}

void CollectableBoxRewardView::Configure(std::shared_ptr<IReward> reward, ViewModel) {
  const auto isWildcard = ShowKindOf(reward);
  if (!isWildcard) return;
  // Needs no further check, because ShowKindOf returns a kind only for a box whose Value is set.
  if (*isWildcard) return ShowPoints(static_cast<ICollectablesBoxReward&>(*reward).Value->WildcardShardAmount);
  Amount->SetText("1");
}

void CollectableBoxRewardView::ConfigureWithTotalAmount(RewardSeq rewards, ViewModel, Multiplier) {
  const std::vector all = rewards.ToVector();
  // An empty list has no front, so it is treated like a reward that cannot be shown.
  const auto isWildcard = all.empty() ? std::nullopt : ShowKindOf(all.front());
  if (!isWildcard) return Log::Warn(this, "Collectables box reward is null...");
  if (*isWildcard) return ShowPoints(SumOfBoxes(all, [](const auto& box) { return box.Value->WildcardShardAmount; }));
  Amount->SetText(std::to_string(all.size()));
}

void CollectableBoxRewardView::ConfigureWithTotalQuantity(RewardSeq rewards, ViewModel, Multiplier) {
  const std::vector all = rewards.ToVector();
  const auto isWildcard = all.empty() ? std::nullopt : ShowKindOf(all.front());
  if (!isWildcard) return Log::Warn(this, "Collectables box reward is null...");
  if (*isWildcard) {
    return ShowPoints(SumOfBoxes(all, [](const auto& box) {
      // Two wildcards of 50 points with quantities 3 and 1 give 150 + 50 = 200, where
      // ConfigureWithTotalAmount would give 100. A missing quantity counts as 0. The cast makes
      // the multiplication run in 64 bits.
      return static_cast<std::int64_t>(box.Value->WildcardShardAmount) * box.Quantity.value_or(0);
    }));
  }
  // Quantities of 5, 2 and none give 7, where ConfigureWithTotalAmount would show 3.
  const std::int64_t quantity =
      RewardSeq(all).Sum([](const auto& each) -> std::int64_t { return each->Quantity.value_or(0); });
  Amount->SetText(std::to_string(quantity));
}

}  // namespace qs::rewards
