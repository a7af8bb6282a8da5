/*
 * Sets up a ladder view with templates of known heights, so that tests can work out offsets by
 * hand. A test fills Model, adding tiers through AddTier, then calls ShowLadder once, and passes
 * later changes to the view with Update. The accessors read the result back from the content
 * panel, and Collected records what the collect handler receives.
 */
#pragma once

#include <memory>
#include <vector>

#include "client/features/rewards/reward.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/zarnel/tiers/ladder/rewards_container_view.h"
#include "client/features/zarnel/tiers/ladder/ui/rewards_tier_container_view.h"
#include "client/gui/views/testing/view_stage.h"

namespace qs::zarnel {

inline std::shared_ptr<rewards::RewardMilestone> CoinsAt(std::int64_t points) {
  const auto milestone = std::make_shared<rewards::RewardMilestone>();
  milestone->RequiredQSPoints = points;
  milestone->Rewards = {std::make_shared<rewards::Reward>(rewards::samples::Coins(points))};
  return milestone;
}

// A ladder in a viewport of 500. A tier's header is 200 high, a row 100, the jackpot 300, and a spacer 50.
class LadderStage : public views::ViewStage {
 public:
  using Milestones = std::vector<std::shared_ptr<rewards::RewardMilestone>>;

  LadderStage() : View(Open<RewardsContainerView>()), List(*View.ListContainerView) {
    ScrollView& scroll = *List.ListContainer->Owner().Get<ScrollView>();
    // The list's own tweens place the content in these tests, so the scroll view must not pull it
    // back into bounds.
    scroll.Movement = MovementType::Unrestricted;
    SetHeight(*scroll.Viewport, 500);
    SetHeight(*scroll.Content, 0);
    SetHeight(*List.ProgressCursor, 0);
    // The list moves the content of this scroll view but measures through ListContainer, so both
    // have to share one content.
    List.MilestonesScrollRect = &scroll;
    List.ListContainer->Axis = Axis::Vertical;
    List.ListContainer->Content = scroll.Content.Get();
    List.BottomSpace.Set(OfHeight(std::make_shared<GameObject>("BottomSpace"), 50));
    List.ExtraTiersBottomSpace.Set(OfHeight(std::make_shared<GameObject>("ExtraTiersBottomSpace"), 50));
    List.ExtraTiersTopSpace.Set(OfHeight(std::make_shared<GameObject>("ExtraTiersTopSpace"), 50));
    View.JackpotItemTemplate.Set(OfHeight(GrowTemplate<TopTierJackpotRewardItemView>(), 300));
    View.JackpotItemTemplateV2.Set(OfHeight(GrowTemplate<TopTierJackpotRewardItemView>(), 300));

    const auto tier = OfHeight(GrowTemplate<RewardsTierContainerView>(), 200);
    const auto row = OfHeight(GrowTemplate<MilestoneRewardItemView>(), 100);
    auto& container = *tier->Get<RewardsTierContainerView>();
    container.MilestoneTemplate.Set(row);
    container.MilestoneTemplateV2.Set(row);
    // Has to match the row template, as tests expect 100 both for a row open from the start and
    // for one opened by a tap.
    container.RowHeight = 100;
    View.TierTemplates->Tiers.Clear();
    for (int i = 0; i < 6; ++i) View.TierTemplates->Tiers.Add().Set(tier);
    View.TierTemplates->V2Tiers.Clear();
    View.TierTemplates->DefaultV2Tier.Set(tier);
  }

  // Adds a tier to the model. Its milestones are at the first points, the second ones and so on.
  rewards::RewardTier& AddTier(Milestones milestones) {
    const auto tier = std::make_shared<rewards::RewardTier>();
    tier->TierIndex = static_cast<int>(Model.RewardTiers.size());
    // The id differs from the index, 10 against 0 for the first tier, so mixing up the two shows
    // in a test.
    tier->Id = 10 + tier->TierIndex;
    // A tier begins where the one before it ends: after milestones at 100 and 200, From is 200.
    // The tier before must therefore have at least one milestone.
    if (tier->TierIndex > 0) {
      tier->From = static_cast<int>(Model.RewardTiers.back()->Milestones.back()->RequiredQSPoints);
    }
    tier->Milestones = std::move(milestones);
    Model.RewardTiers.push_back(tier);
    Model.TierBadges[tier] = nullptr;
    return *tier;
  }

  void ShowLadder() {
    View.SetupSubView(Model, {&View, [this](auto milestone, int tierId, Vector3) {
                                Collected.emplace_back(milestone->RequiredQSPoints, tierId);
                              }});
  }
  // Refreshes the ladder for the balance and the current tier of the model.
  MilestoneRewardsUpdateViewModel Update() const {
    // Tests change the returned object, such as its TradeData, while Model keeps its own.
    return {.UpdatedTiers = Model.RewardTiers,
            .ZarnelBalance = Model.ZarnelBalance,
            .CurrentTierIndex = Model.CurrentTierIndex,
            .TradeData = Model.TradeData,
            .AdditionalTiersData = Model.AdditionalTiersData,
            .IsFrenzyActive = Model.IsFrenzyActive};
  }

  RewardsTierContainerView& Tier(int index) const {
    return *List.GetContentPanel()
                .GetAllInChildren<RewardsTierContainerView>(Search::All)
                .at(static_cast<std::size_t>(index));
  }
  // Rows are counted through the whole ladder, not per tier. As the last milestone of a tier has
  // no row, tiers {100, 200} and {300, 400} make Row(1) the one for 300.
  MilestoneRewardItemView& Row(int index) const {
    return *List.GetContentPanel()
                .GetAllInChildren<MilestoneRewardItemView>(Search::All)
                .at(static_cast<std::size_t>(index));
  }
  // What the list shows from top to bottom.
  std::vector<std::string> Listed() const {
    std::vector<std::string> names;
    // Tiers and rows are siblings in the content panel, so its direct children give the whole
    // order.
    for (const auto& each : List.GetContentPanel().Children()) names.push_back(each->Name());
    return names;
  }
  float Offset() const { return List.MilestonesScrollRect->Content->AnchoredPosition().Y; }

  // Has to stay declared before List, which the constructor initialises from it.
  RewardsContainerView& View;
  RewardsListContainerView& List;
  MilestoneRewardsViewModel Model;
  std::vector<std::pair<std::int64_t, int>> Collected;  // the points and the tier's id

 private:
  static std::shared_ptr<GameObject> OfHeight(std::shared_ptr<GameObject> object, float height) {
    SetHeight(object->Rect(), height);
    return object;
  }
  static void SetHeight(RectTransform& rect, float height) {
    // Both anchors lie on the parent's top edge, so the height is absolute and does not grow with
    // the parent.
    rect.SetAnchors({0, 1}, {1, 1});
    rect.SetSize(Axis::Vertical, height);
  }
};

}  // namespace qs::zarnel
