/*
 * Adds up the coins of a purchase with and without their increase, shows both sums, and then
 * reveals the rest of the popup step by step. ConfigureView fills in texts, packs and badges
 * before it spawns PlayIntro, because the intro plays only the badges that are active. The intro
 * ends with a trigger on RewardsAnimator. The listener that Initialize adds for the same hash then
 * spawns PlayRewardPacks, which shows the collect button at its end. So Initialize has to run
 * before the intro reaches the trigger.
 */
#include "client/features/crm/payment_complete/ui/promotion_bundle_payment_complete_view.h"

#include <algorithm>
#include <utility>

#include "api/shared/records.h"
#include "base/exception.h"
#include "base/log/log.h"
#include "client/core/utils/currency_format_util.h"
#include "client/features/rewards/award_extensions.h"
#include "client/features/rewards/packs/reward_pack_id.h"
#include "client/features/topbar/single_currency_topbar_view.h"
#include "client/features/wallet/balance_math.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/waits.h"

namespace qs::crm {
namespace {

using rewards::AwardExtensions;
using utils::CurrencyFormatUtil;

// Sets the initial state. The popup has its own coins bar, on which the coins land, and uses the counter of that bar.
void FinishPromotion(PromotionBundlePaymentCompleteView& view) {
  auto* bar = view.Owner().GetInChildren<topbar::CoinsTopbarView>(Search::All);
  view.CoinsIncrementComponent = bar->Balance.Get();
  // Both badges start hidden, and ShowBadges turns on those that apply. ConfigureView and
  // PlayIntro take an active badge as the sign that its bonus exists.
  for (const auto& each : {view.ShopPerkBadge, view.SaleBadge}) {
    each->Owner().SetActive(false);
    each->SeparatorAnimation->Owner().SetActive(false);
  }
  view.ShopPerkBadge->Description->TranslationKey = "POPUP:PAYMENT_PERK_DESCRIPTION";
  view.CollectButton->Owner().SetActive(false);
  view.LoadingPanel->SetActive(false);
}

// The && runs the finishing step only if the amendment has returned true.
[[maybe_unused]] const bool kHasPromotionSkeleton =
    AmendSkeleton<PromotionBundlePaymentCompleteView>("_coinsIncrementComponent",
                                                      {.Make = &ComponentType::Of<topbar::CoinsTopbarView>()}) &&
    FinishSkeleton<PromotionBundlePaymentCompleteView>(FinishPromotion);

const bool kReachesTotalWithoutArt = [] {
  using View = PromotionBundlePaymentCompleteView;
  // Ties the trigger that PlayIntro sets to the hash that Initialize listens for. The collect
  // button appears only behind that listener, so without the event the player could not collect.
  AnimatorScript::Add(AnimatorStimulus::Trigger(View::ToTotalHash), View::ToTotalHash);
  return true;
}();

// The backend may send orbs that this client does not know yet.
std::string NameOf(api::shared::IRewardPack& pack) {
  try {
    return rewards::RewardPacksExtensions::GetRewardPackAssetIdBasedName(pack);
  } catch (const ArgumentOutOfRangeException& failure) {
    Log::Warn(nullptr, failure.Message());
    // With an empty name the pack still gets its view and its quantity.
    return "";
  }
}

// An index past the end gives a finished task, so a template with fewer separators or animations
// skips the step instead of reading out of range.
Task<> PlayAt(const RefList<AnimationElement>& animations, std::size_t index) {
  return index < animations.size() ? animations[index]->Play() : Task<>::FromResult();
}

}  // namespace

void PromotionBundlePaymentCompleteView::Initialize() {
  RootView::Initialize();
  _collectButtonPosition = CollectButton->Rect().Position();
  CollectButton->Clicked += {this, &PromotionBundlePaymentCompleteView::OnCollectClicked};
  RewardsAnimator->AddListener(ToTotalHash, {this, &PromotionBundlePaymentCompleteView::OnToTotal});
}

void PromotionBundlePaymentCompleteView::ConfigureView(const std::vector<std::shared_ptr<api::shared::IAward>>& awards,
                                                       std::string tierName,
                                                       const rewards::RewardPacksPayload& rewardPacks) {
  // Example: one award of 150 coins with a NonIncreasedAmount of 100, and one of 50 without an
  // increase, give a total of 200 and a usual sum of 150.
  std::int64_t total = 0;
  std::int64_t usual = 0;
  std::shared_ptr<const api::shared::IAmountIncrease> first;
  for (const auto& each : awards) {
    if (each->Type != rewards::AwardType::Coins) continue;
    const std::int64_t amount = AwardExtensions::GetAmount(each);
    total = wallet::Plus(total, amount);
    usual = wallet::Plus(usual, each->AmountIncrease ? each->AmountIncrease->NonIncreasedAmount : amount);
    // Stays null until an award has an increase. The badges show the percentages of that first
    // one, while the sums above cover all coin awards.
    if (!first) first = each->AmountIncrease;
  }
  IncreasedCoinsAmount->SetText(CurrencyFormatUtil::Format(total, false));
  NonIncreasedCoinsAmount->SetText(CurrencyFormatUtil::Format(usual, false));
  ShowRewardPacks(rewardPacks);
  if (first) ShowBadges(*first, tierName);
  // Has to come after ShowBadges, which activates the badges that are tested here.
  const bool hasBoth = ShopPerkBadge->IsActive() && SaleBadge->IsActive();
  RewardsContainer->SetSize(Axis::Horizontal, hasBoth ? RewardsWidth2Offers : RewardsWidth1Offer);
  Spawn(PlayIntro());
}

void PromotionBundlePaymentCompleteView::ShowRewardPacks(const rewards::RewardPacksPayload& payload) {
  const auto& kinds = payload.Collections();
  // The smaller number wins: with three kinds and two views, two kinds are shown and the third is
  // left out; with one kind, the second view is hidden.
  const std::size_t count = std::min(kinds.size(), RewardPacks.size());
  for (std::size_t i = 0; i < RewardPacks.size(); ++i) {
    RewardPacks[i]->Owner().SetActive(i < count);
    if (i >= count) continue;
    const auto& packs = kinds[i].Packs;
    // The quantity counts all packs of the kind, but the name comes from the first one. A kind
    // that is shown must therefore have at least one pack.
    RewardPacks[i]->SetReward(kinds[i].Key, AmountText, static_cast<int>(packs.size()), NameOf(*packs.front()->Value));
  }
  _rewardPacksAmount = static_cast<int>(count);
}

void PromotionBundlePaymentCompleteView::ShowBadges(const api::shared::IAmountIncrease& increase,
                                                    const std::string& tierName) {
  // An increase from any other source gets no badge, though its coins are still part of the total.
  for (const auto& each : increase.Increases) {
    if (each->Source != ShopPerkSource && each->Source != SaleSource) continue;
    const bool isPerk = each->Source == ShopPerkSource;
    BadgeView& badge = isPerk ? *ShopPerkBadge : *SaleBadge;
    if (isPerk) badge.SetDescription(tierName);
    badge.SetPercentIncrease(each->Percentage);
    badge.SetActive();
  }
}

Task<> PromotionBundlePaymentCompleteView::PlayIntro() {
  const CancellationToken token = DestroyToken();
  // The delays take the token, so a popup destroyed during one of them does not go on with the
  // intro.
  co_await Delay(TimeSpan::FromSeconds(InitWaitTime), token);
  co_await CoinsAnimation->Play();
  co_await Delay(TimeSpan::FromSeconds(IntervalWaitTime), token);
  // Awaited one after the other, so the sale badge starts only when the perk badge has finished.
  if (ShopPerkBadge->IsActive()) co_await ShopPerkBadge->Show();
  if (SaleBadge->IsActive()) co_await SaleBadge->Show();
  RewardsAnimator->SetTrigger(ToTotalHash);
}

// Only the first two kinds have an animation.
Task<> PromotionBundlePaymentCompleteView::PlayRewardPacks() {
  const CancellationToken token = DestroyToken();
  if (_rewardPacksAmount > 0) {
    co_await Delay(TimeSpan::FromSeconds(InitWaitTime), token);
    co_await PlayAt(Separators, 0);
    co_await Delay(TimeSpan::FromSeconds(IntervalWaitTime), token);
    co_await PlayAt(RewardPacksAnimations, 0);
  }
  if (_rewardPacksAmount > 1) {
    co_await PlayAt(Separators, 1);
    co_await PlayAt(RewardPacksAnimations, 1);
  }
  // Outside both conditions, so a purchase without packs gets its button too, and at once.
  CollectButton->Owner().SetActive(true);
}

void PromotionBundlePaymentCompleteView::OnCollectClicked() {
  // Blocks a second press while the first is being handled; AllowAnotherCollect lifts the block.
  CollectButton->Interactable = false;
  CollectButtonPressed(_collectButtonPosition);
}

void PromotionBundlePaymentCompleteView::ShowLoadingPanel() { LoadingPanel->SetActive(true); }

void PromotionBundlePaymentCompleteView::AllowAnotherCollect() {
  LoadingPanel->SetActive(false);
  CollectButton->Interactable = true;
}

}  // namespace qs::crm
