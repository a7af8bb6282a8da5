/*
 * Picks the sentence that explains a reward's multiplier, or hides the explanation when there is
 * nothing to tell. A call ends either in Describe, which fills in the text and shows the
 * container, or in SetDisabledDescription, which hides it, so a later call replaces what an
 * earlier one left.
 */
#include "client/features/piggybank/purchase/ui/piggy_bank_purchase_complete_reward_view.h"

#include <utility>

#include "base/format.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::piggybank::PiggyBankPurchaseCompleteRewardView>;

namespace qs::piggybank {
namespace {

constexpr widgets::LocalizableKey kDoubled("PIGGY_BANK_STAMPS:MULTIPLIER_DOUBLE_DESCRIPTION");
constexpr widgets::LocalizableKey kTripled("PIGGY_BANK_STAMPS:MULTIPLIER_TRIPLE_DESCRIPTION");
constexpr widgets::LocalizableKey kMultiplied("PIGGY_BANK_STAMPS:MULTIPLIER_UNDEFINED_DESCRIPTION");
constexpr widgets::LocalizableKey kFromStamps("PIGGY_BANK_STAMPS:REWARD_DEFAULT_DESCRIPTION");

}  // namespace

void PiggyBankPurchaseCompleteRewardView::SetRewardMultiplier(std::int64_t multiplier) {
  if (multiplier <= 0) return SetDisabledDescription();
  if (multiplier == 2) return Describe(kDoubled);
  if (multiplier == 3) return Describe(kTripled);
  // A multiplier of 1 also ends here, not only 4 and above; the number is formatted first and goes
  // into the sentence as text.
  Describe(kMultiplied, {Format("{0:N0}", multiplier)});
}

void PiggyBankPurchaseCompleteRewardView::SetDefaultDescription() { Describe(kFromStamps); }

void PiggyBankPurchaseCompleteRewardView::SetDisabledDescription() { DescriptionContainer->SetActive(false); }

void PiggyBankPurchaseCompleteRewardView::Describe(std::string key, std::vector<FormatArgument> arguments) {
  // The text is set before the container appears, so the previous sentence is not shown again.
  Description->Translate(std::move(key), std::move(arguments));
  DescriptionContainer->SetActive(true);
}

}  // namespace qs::piggybank
