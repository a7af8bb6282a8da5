/*
 * Fills the popup for a newly reached tier in one of two forms, chosen in Configure by
 * IsV2Enabled. The first form creates every entry of the reward row at scale zero and then lets a
 * routine reveal them one by one. The second form hands the perks to a paging view and adds the
 * explanations when the player taps the next button. Both read the stored view model, so Configure
 * has to run before either.
 */
#include "client/features/zarnel/tiers/base_tier_upgrade_view.h"

#include <algorithm>
#include <utility>

#include "client/features/rewards/reward_extensions.h"
#include "engine/motion/clip_player.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::zarnel::BaseTierUpgradeView>;

namespace qs::zarnel {
namespace {

using rewards::RewardExtensions;
using rewards::RewardType;

constexpr AnimatorHash kPageOneOut = "PageOneOut";

}  // namespace

void BaseTierUpgradeView::OnCreated() {
  CloseButton->Clicked += {this, &BaseTierUpgradeView::Close};
  // The button is optional, as only templates of the second form need it.
  if (NextButton) NextButton->Clicked += {this, &BaseTierUpgradeView::ShowSecondPage};
}

void BaseTierUpgradeView::Configure(TierUpgradeViewModel viewModel) {
  _viewModel = std::move(viewModel);
  Icon->SetEnabled(_viewModel.TierSprite != nullptr);  // an image without a sprite is a white box
  Icon->SetSprite(_viewModel.TierSprite);
  DescriptionText->Translate("", {_viewModel.TierName});
  if (_viewModel.IsV2Enabled) return ShowFirstPage();
  ShowRewardRow();
}

// The order of the blocks is the order on screen: bonus, missions, spin, boxes, tier five. A tier
// without rewards shows no row and starts no routine.
void BaseTierUpgradeView::ShowRewardRow() {
  const auto& rewards = _viewModel.Rewards;
  if (rewards.empty()) return;
  const auto has = [&](auto isWanted) {
    return std::ranges::any_of(rewards, [&](const auto& each) { return isWanted(each->RawReward); });
  };
  const bool hasExtraBonus =
      std::ranges::any_of(rewards, [](const auto& each) { return each->Type == RewardType::ExtraZarnelBonus; });
  if (hasExtraBonus) {
    AddToRow(RewardTemplates->BonusReadyReward, false);
    AddToRow(RewardTemplates->BonusUpgradeReward, true);
  }
  // A mission and a spin reward give mission, plus, spin, because AddToRow leaves out the plus in
  // front of the first entry.
  const bool hasPlusIcon = rewards.size() > 1 || hasExtraBonus;
  if (has(RewardExtensions::IsMissionUpgradeReward)) AddToRow(RewardTemplates->MissionsUpgradeReward, hasPlusIcon);
  if (has(RewardExtensions::IsZarnelSpinToWinUpgradeReward)) {
    AddToRow(RewardTemplates->SpinToWinZarnelReward, hasPlusIcon);
  }
  // All boxes share one entry that shows their total, however many rewards of this type there are.
  std::vector<std::shared_ptr<rewards::IReward>> boxes;
  for (const auto& each : rewards) {
    if (each->Type == RewardType::CollectablesBox) boxes.push_back(each->RawReward);
  }
  if (!boxes.empty()) {
    if (!_row.empty()) AddHidden(RewardTemplates->PlusIcon.Create(RewardsContainer.Get()));
    auto& box = RewardTemplates->CollectablesBoxReward.Create(RewardsContainer.Get());
    AddHidden(box.Owner());
    box.ConfigureWithTotalAmount(rewards::RewardSeq(std::move(boxes)), nullptr, nullptr);
  }
  if (_viewModel.IsTierFive) AddToRow(RewardTemplates->TierFiveUpgradeReward, hasPlusIcon);
  // Started last, because Reveal walks through _row across its waits and the row must not grow
  // meanwhile.
  _reveal = StartRoutine(Reveal());
}

void BaseTierUpgradeView::AddToRow(const TemplateRef<GameObject>& entry, bool hasPlusIcon) {
  if (hasPlusIcon && !_row.empty()) AddHidden(RewardTemplates->PlusIcon.Create(RewardsContainer.Get()));
  AddHidden(entry.Create(RewardsContainer.Get()));
}

// Hides it by its scale, so that it takes its place in the row.
void BaseTierUpgradeView::AddHidden(GameObject& copy) {
  copy.Rect().SetLocalScale({0, 0, 0});
  _row.emplace_back(&copy);
}

Routine BaseTierUpgradeView::Reveal() {
  co_yield Wait::ForSeconds(InitialAnimationDelay);
  for (const auto& each : _row) {
    // The copy may have been destroyed during a wait. A plus icon is an entry too, so it takes a
    // delay of its own.
    if (each) {
      each->Rect().SetLocalScale({1, 1, 1});
      if (auto* animation = each->Get<ClipPlayer>()) animation->Play();
    }
    co_yield Wait::ForSeconds(AnimationDelayPerReward);
  }
}

void BaseTierUpgradeView::ShowFirstPage() {
  std::vector<Handle<GameObject>> perks;
  for (const auto& each : _viewModel.Rewards) {
    const auto* perk = RewardTemplatesV2->GetRewardTemplate(*each);
    // Skips a reward that has no template as well as one whose template field is empty.
    if (!perk || !*perk) continue;
    perks.emplace_back(&perk->Create(&FadePagesView->Owner()))->SetActive(false);
  }
  FadePagesView->Initialize(perks);
}

void BaseTierUpgradeView::ShowSecondPage() {
  NextButton->Interactable = false;  // or a second tap would add the explanations again
  for (const auto& each : _viewModel.Rewards) {
    const auto* bonus = BonusTemplates->GetBonusByReward(*each);
    if (!bonus) continue;
    const std::string type = RewardExtensions::GetTooltipType(*each).value_or("");
    bonus->Create(BonusUpgradesContainer.Get())
        .SetText(TierExtensions::GetTooltipDescription(_viewModel.Tooltips, type));
  }
  PageAnimator->SetTrigger(kPageOneOut);
}

// The reveal stops before listeners hear of the click, since they may take the view down.
void BaseTierUpgradeView::Close() {
  StopRoutine(_reveal);
  CloseButtonClicked();
}

// Also called by OnDestroyed, so it must bear a second call. The pages view exists only in some
// templates.
void BaseTierUpgradeView::Dispose() {
  StopRoutine(_reveal);
  if (FadePagesView) FadePagesView->Dispose();
}

}  // namespace qs::zarnel
