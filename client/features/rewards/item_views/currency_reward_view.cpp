/*
 * Turns currency rewards into a formatted amount. Single rewards and totals both end in SetAmount,
 * which keeps the raw number beside the text so that it can be formatted again later. The base
 * amount goes through the same Format and so follows the same settings. Texts are optional, and a
 * missing one is skipped.
 */
#include "client/features/rewards/item_views/currency_reward_view.h"

#include <algorithm>

#include "api/shared/records.h"
#include "base/log/log.h"
#include "client/core/utils/currency_format_util.h"
#include "client/features/rewards/base_multiplier_reward.h"
#include "client/features/rewards/reward_extensions.h"
#include "client/features/rewards/wrapped_reward_extension.h"
#include "engine/scene/game_object.h"

namespace qs::rewards {
namespace {

// The first reward's type stands for the whole list. A null multiplier applies to nothing.
bool Applies(const IRewardView::Multiplier& multiplier, const RewardSeq& rewards) {
  const auto first = rewards.First([](const auto&) { return true; });
  return multiplier &&
         std::ranges::any_of(multiplier->RewardTypes, [&](const auto& each) { return each->Type == TypeOf(first); });
}

// In single precision, so that the amount equals what the backend pays.
std::int64_t Multiplied(std::int64_t amount, float factor) {
  // Lies just below the 64-bit limit of about 9.22e18, because converting a float beyond that
  // limit is undefined. Single precision rounds large amounts: 16,777,217 times 1 gives
  // 16,777,216.
  constexpr float kLimit = 9.2e18f;
  return static_cast<std::int64_t>(std::clamp(static_cast<float>(amount) * factor, -kLimit, kLimit));
}

}  // namespace

void CurrencyRewardView::Configure(std::shared_ptr<IReward> reward, ViewModel) {
  // Without a text the type is not recorded either, so ShownType keeps its earlier value.
  if (!Amount) return;
  // Recorded before the casts, so it changes even for a reward that ends in the warning, while the
  // amount stays.
  _shownType = WrappedRewardExtension::ToWrappedRewardType(reward);
  if (const auto currency = std::dynamic_pointer_cast<api::shared::ICurrencyReward>(reward)) {
    SetAmount(RewardExtensions::GetCurrencyAmountOrMinVal(currency));
  } else if (const auto value = std::dynamic_pointer_cast<api::shared::IValueReward>(reward)) {
    SetAmount(value->Value);
  } else {
    Log::Warn(this, "CurrencyRewardView supports only rewards of type IReward<long>, which is not a case for {0}",
              TypeOf(reward));
  }
}

void CurrencyRewardView::ConfigureWithTotalAmount(RewardSeq rewards, ViewModel, Multiplier multiplier) {
  if (!Amount) return;
  const std::int64_t total = rewards.Sum(RewardExtensions::GetAmount);
  // Multiplies the total, so the fraction is cut once: 3 and 3 at 1.5 give 9, not 4 + 4 = 8.
  SetAmount(Applies(multiplier, rewards) ? Multiplied(total, multiplier->MultiplierValue) : total);
}

void CurrencyRewardView::SetAmount(std::int64_t amount) {
  _amountValue = amount;
  Amount->SetText(Format(amount));
}

std::string CurrencyRewardView::Format(std::int64_t amount) const {
  using utils::CurrencyFormatUtil;
  // ShrinksFromTenThousand takes precedence; Shrinks matters only while it is off.
  return ShrinksFromTenThousand ? CurrencyFormatUtil::FormatWithShrunkValues(amount)
                                : CurrencyFormatUtil::Format(amount, Shrinks);
}

void CurrencyRewardView::SetBaseReward(std::int64_t amount) {
  if (!BaseAmount) return;
  if (BaseRewardContainer) BaseRewardContainer->SetActive(true);
  BaseAmount->SetText(Format(amount));
}

void CurrencyRewardView::SetAmountActive(bool isActive) {
  if (Amount) Amount->Owner().SetActive(isActive);
}

void CurrencyRewardView::SetShortenedAmount() {
  ShrinksFromTenThousand = true;
  // Formats the stored number again. If no amount has been set yet, that number is 0.
  if (Amount) SetAmount(_amountValue);
}

}  // namespace qs::rewards
