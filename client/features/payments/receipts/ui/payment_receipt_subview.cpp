/*
 * Fills one receipt from a payment, in a fixed order: clear the old one, write price and time,
 * show the main award, then the rest. The first award of coins, gems or diamonds becomes the
 * itemised list with a total. Without such an award, the first bought reward takes that place and
 * the extra rows stay hidden. Objects made for a receipt are kept in _created, which the next
 * Clear empties.
 */
#include "client/features/payments/receipts/ui/payment_receipt_subview.h"

#include <algorithm>
#include <utility>

#include "api/payments/records.h"
#include "base/format.h"
#include "base/time_format.h"
#include "client/core/utils/currency_format_util.h"
#include "client/core/utils/timer_utils.h"
#include "client/features/rewards/award_extensions.h"
#include "client/features/rewards/packs/reward_packs_payload.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::payments::PaymentReceiptPortraitSubview>;

namespace qs::payments {
namespace {

using rewards::AwardExtensions;
using rewards::AwardType;
using utils::TimerUtils;

// The order of the awards decides between several matches: with gems before coins, the gems become
// the main award and the coins go to the additional rewards.
bool IsMainAward(const std::shared_ptr<api::shared::IAward>& award) {
  return award->Type == AwardType::Coins || award->Type == AwardType::Gems || AwardExtensions::IsDiamondAward(award);
}

}  // namespace

void PaymentReceiptSubview::Configure(const api::payments::IPaymentTransaction& payment,
                                      const std::string& languageCode) {
  Clear();
  ShowPayment(payment, languageCode);
  // A copy, because the main award is erased from it below and the payment must stay as it is.
  auto awards = payment.Awards;
  const auto main = std::ranges::find_if(awards, IsMainAward);
  if (main == awards.end()) return ShowMainReward(AwardExtensions::GetBoughtRewards(awards));
  // A payment without a currency is listed as diamonds. The name selects both the list items and
  // the template of the total.
  ShowMainAward(*main, payment.Currency.empty() ? "diamonds" : payment.Currency);
  awards.erase(main);
  AdditionalRewardsContainer->SetActive(!awards.empty());
  ShowAdditionalRewards(AwardExtensions::GetBoughtRewards(awards));
}

void PaymentReceiptSubview::Clear() {
  // The list is emptied before the objects are destroyed, so no old handle stays in it. Empty
  // handles are skipped.
  for (const auto& each : std::exchange(_created, {})) {
    if (each) Destroy(*each);
  }
  // These handles refer to objects that were just destroyed through _created, so they must go too.
  ReceiptListItems.clear();
  _additionalRewardsAmount = 0;
  AdditionalRewardsContainer->SetActive(false);
  SecondaryAdditionalRewardsContainer->SetActive(false);
  TotalBonusContainer->SetActive(false);
  TotalCurrencyContainer->SetActive(false);
}

void PaymentReceiptSubview::ShowPayment(const api::payments::IPaymentTransaction& payment,
                                        const std::string& languageCode) {
  const DateTime moment = DateTime::FromUnixSeconds(payment.PurchasedAt).ToLocal();
  const std::string time = FormatDateTime(moment, DateFormat, TimerUtils::GetCultureInfoBasedOnLanguage(languageCode)) +
                           " " + TimerUtils::GetTimeZoneNameIncludingSavingTime(moment);
  const auto& price = payment.LocalisedPrice;
  // Without a localised price the first argument is empty, and the header still gets the time.
  HeaderText->Translate(ReceiptHeaderTextKey, {price ? Format("{0} {1}", price->Amount, price->Currency) : "", time});
  TotalBonusText->SetText(DefaultTotalBonusText);
}

void PaymentReceiptSubview::ShowMainAward(const std::shared_ptr<api::shared::IAward>& award,
                                          const std::string& currency) {
  const std::int64_t amount = AwardExtensions::GetAmount(award);
  const auto& increase = award->AmountIncrease;
  // The list starts from the amount before the increase, while the total below shows the full one.
  // With 1000 raised to 1500, the list gets 1000 and the total shows 1500. Without an increase
  // both use the same amount.
  const auto list = ReceiptItems->CreateListItems(currency, *ReceiptListContainer, increase,
                                                  increase ? increase->NonIncreasedAmount : amount);
  ReceiptListItems = list.Items;
  for (const auto& each : ReceiptListItems) _created.emplace_back(&each->Owner());
  TotalBonusText->SetText(Format("{0}%", list.TotalPercentage));
  // A total of 25 shows "25%"; at 0 the container stays hidden.
  TotalBonusContainer->SetActive(list.TotalPercentage > 0);

  Text* total = _currencyTotalFooterItemProvider->CreateCurrencyTotalFooterItem(currency, *TotalCurrencyContainer);
  // The container was hidden by Clear and stays so when the currency has no template.
  if (!total) return;
  TotalCurrencyContainer->SetActive(true);
  _created.emplace_back(&total->Owner());
  total->SetText(utils::CurrencyFormatUtil::Format(amount, false));
}

void PaymentReceiptSubview::ShowMainReward(const rewards::RewardSeq& rewards) {
  const Reward first = rewards.First([](const auto&) { return true; });
  if (!first) return;
  rewards::IRewardView* view = _mainRewardsViewProvider->GetRewardInstance(first, *ReceiptListContainer);
  if (!view) return;
  Adopt(*view);
  // One award can bring the same pack several times.
  view->ConfigureWithTotalAmount(rewards.Where([first](const Reward& each) { return each == first; }), nullptr,
                                 nullptr);
}

void PaymentReceiptSubview::ShowAdditionalRewards(const rewards::RewardSeq& rewards) {
  // Packs are placed before the other rewards, so they take the first places in the rows. Each
  // group of packs gets one view and counts once towards the row limit.
  const auto [others, packs] = rewards::UncollectedRewardsUtilities::SplitRewardPacks(rewards);
  const rewards::RewardPacksPayload grouped(packs);
  for (const auto& each : grouped.Collections()) {
    auto* view = AddAdditionalReward(each.Packs.front());
    if (view) view->ConfigureWithTotalAmount(each.Packs, nullptr, nullptr);
  }
  for (const auto& each : others) {
    if (auto* view = AddAdditionalReward(each)) view->Configure(each, nullptr);
  }
}

rewards::IRewardView* PaymentReceiptSubview::AddAdditionalReward(const Reward& reward) {
  // The count is taken before this reward is added. With a limit of 3, counts 0 to 2 go to the
  // first row and the fourth reward starts the second.
  const bool isInFirstRow = _additionalRewardsAmount < MaxAdditionalRewardsAmountInLine;
  GameObject& row = isInFirstRow ? *AdditionalRewardsContainer : *SecondaryAdditionalRewardsContainer;
  rewards::IRewardView* view = _additionalRewardsViewProvider->GetRewardInstance(reward, row);
  // A reward without a view takes no place in the count and does not make its row visible.
  if (!view) return nullptr;
  Adopt(*view);
  row.SetActive(true);
  ++_additionalRewardsAmount;
  return view;
}

// Resets scale and position under the new parent, and records the object so that the next Clear
// destroys it.
void PaymentReceiptSubview::Adopt(rewards::IRewardView& view) {
  view.Transform().SetLocalScale({1, 1, 1});
  view.Transform().SetLocalPosition({});
  _created.emplace_back(&view.Transform().Owner());
}

void PaymentReceiptPortraitSubview::Configure(const api::payments::IPaymentTransaction& payment,
                                              const std::string& languageCode) {
  // Must run first, because it fills ReceiptListItems for this payment.
  PaymentReceiptSubview::Configure(payment, languageCode);
  // With 3 items each keeps its own icon; with 4 the centre icon replaces them. The items are made
  // anew for each receipt, so their icons need no switching back.
  const bool isLong = ReceiptListItems.size() >= MaxListItemCount;
  CenterPlusIcon->SetActive(isLong);
  if (!isLong) return;
  for (const auto& each : ReceiptListItems) each->SetPlusIconActive(false);
}

}  // namespace qs::payments
