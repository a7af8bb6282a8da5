/*
 * Fills the popup from a finished configuration: each award with a positive amount becomes visible
 * with its texts, and the others are hidden. The signs between the awards are put right last,
 * because that step looks at what is still active. A press on the claim button disables it before
 * the event is raised, so the presenter has to allow another claim itself.
 */
#include "client/features/crm/payment_complete/ui/upsale_resumption_view.h"

#include "client/core/utils/currency_format_util.h"
#include "engine/assets/skeleton_rule.h"

namespace qs::crm {
namespace {

using api::shared::AwardType;

std::string Shown(std::int64_t amount) { return utils::CurrencyFormatUtil::Format(amount, false); }

void ShowCurrency(AwardProperties& properties, std::int64_t amount, std::int64_t newBalance) {
  properties.SetVisibility(amount > 0);
  // A hidden award keeps its old texts, which nobody sees.
  if (amount <= 0) return;
  properties.TotalValueText->SetText(Shown(newBalance));
  properties.AwardValueText->SetText(Shown(amount));
}

// As a child of the first award element, the picture disappears when that element is inactive. The
// template must have at least one such element.
[[maybe_unused]] const bool kOrbBelongsToItsAward = FinishSkeleton<UpsaleResumptionView>(
    [](UpsaleResumptionView& view) { view.OrbImage->Owner().SetParent(view.OrbProperties->AwardElements[0].Get()); });

}  // namespace

void UpsaleResumptionView::Initialize() {
  RootView::Initialize();
  ClaimButton->Clicked += {this, &UpsaleResumptionView::OnClaimClicked};
}

void UpsaleResumptionView::Configure(const UpsaleResumptionViewConfig& config) {
  for (const auto& each : BundleElements) {
    if (each) each->SetActive(!config.AlreadyCompleted);
  }
  ShowCurrency(*CoinProperties, config.Rewards.at(AwardType::Coins), config.NewCoinBalance);
  ShowCurrency(*GemProperties, config.Rewards.at(AwardType::Gems), config.NewGemBalance);
  ShowCurrency(*ZarnelProperties, config.Rewards.at(AwardType::Zarnel), config.NewZarnelBalance);

  const std::int64_t orbs = config.Rewards.at(AwardType::RewardPack);
  OrbProperties->SetVisibility(orbs > 0);
  if (orbs > 0) {
    OrbProperties->AwardValueText->SetText(Shown(orbs));
    OrbImage->SetSprite(RewardPackIcons->GetAsset(config.OrbAssetId));
  }
  HideLastPlus();
}

void UpsaleResumptionView::HideLastPlus() {
  // Hides the last sign still in view, which would have no award after it: if the third of three
  // is already inactive, the second goes. The index is signed so that the loop can end below zero.
  for (int i = static_cast<int>(PlusContainers.size()) - 1; i >= 0; --i) {
    GameObject& plus = *PlusContainers[static_cast<std::size_t>(i)];
    if (plus.IsActiveInHierarchy()) return plus.SetActive(false);
  }
}

void UpsaleResumptionView::OnClaimClicked() {
  ClaimButton->Interactable = false;
  ClaimButtonPressed();
}

}  // namespace qs::crm
