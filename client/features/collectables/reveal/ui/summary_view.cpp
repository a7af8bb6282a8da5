/*
 * Lays out what was won and then reveals it step by step. SetItems must come before ShowCascade,
 * which plays the views one by one and ends with ShowUpgrades; until then both upgrade texts stay
 * hidden, as OnCreated left them.
 */
#include "client/features/collectables/reveal/ui/summary_view.h"

#include "base/format.h"
#include "engine/waits.h"

namespace qs::collectables {
namespace {

bool IsLetter(const std::shared_ptr<const ItemStateUpdateWithAsset>& card) {
  return card->CollectablesCardType == CollectablesCardType::Jackpot;
}

}  // namespace

Task<> CollectablesCardSummaryView::PlayFadeInAnimation() {
  ItemAnimator->SetTrigger("in");
  co_await Delay(TimeSpan::FromSeconds(*AnimationTime), DestroyToken());
}

std::string CollectablesCardSummaryView::Describe(int collectedPoints, int requiredPoints) const {
  return Format("{0}/{1}", collectedPoints, requiredPoints);
}

void SummaryView::OnCreated() {
  TradePoints->Hide();
  UpgradeTextContainer->SetActive(false);
  UpgradesTextContainer->SetActive(false);
}

void SummaryView::SetItems(std::vector<std::shared_ptr<const ItemStateUpdateWithAsset>> cards) {
  CardsContainer->SetActive(std::ranges::any_of(
      cards, [](const auto& card) { return card->CollectablesCardType == CollectablesCardType::Normal; }));
  JackpotCardsContainer->SetActive(std::ranges::any_of(cards, IsLetter));
  // Cards other than letters share the key -1, so they come first in their given order, and
  // letters follow by index: letter 2, card A, letter 0 becomes card A, letter 0, letter 2. The
  // list is this method's own copy, so the caller's order stays.
  std::ranges::stable_sort(cards, {}, [](const auto& card) { return IsLetter(card) ? card->JackpotCardIndex : -1; });
  for (const auto& card : cards) IsLetter(card) ? static_cast<void>(AddLetter(*card)) : AddCard(*card);
}

Task<> SummaryView::ShowCascade() {
  // Each wait ends before the next card starts: three cards at the default 0.8 seconds take about
  // 2.4.
  for (const auto& card : CardViews) co_await card->PlayFadeInAnimation();
  for (const auto& letter : JackpotCardViews) co_await letter->PlayAnimation();
  if (TradePoints->HasTradingPoints()) co_await TradePoints->PlayFadeInAnimation();
  ShowUpgrades();
}

void SummaryView::ShowUpgrades() {
  // Letters are left out of the count, so they do not affect the button.
  const auto upgrades = std::ranges::count_if(CardViews, [](const auto& card) { return card->IsUpgradeRequired(); });
  UpgradeTextContainer->SetActive(upgrades == 1);
  UpgradesTextContainer->SetActive(upgrades > 1);
  ClaimButtonText->Translate(upgrades > 0 ? "VIEW:COLLECTABLES_CARDS_REVEAL_UPGRADE_BUTTON"
                                          : "VIEW:COLLECTABLES_CARDS_REVEAL_CONTINUE_BUTTON");
}

}  // namespace qs::collectables
