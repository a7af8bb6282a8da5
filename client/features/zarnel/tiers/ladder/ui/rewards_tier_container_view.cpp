/*
 * Builds one tier of the ladder, with its header, perk icons and milestone rows, and keeps it in
 * step with the player's balance. One of the setup functions must run first, because it stores the
 * list that receives the rows. UpdateSubView then creates the rows on its first call and refreshes
 * them on later ones, finding each by its required points. A collection goes out through Collect
 * and comes back through ToggleCollectionOnItem. In the V2 form the rows can also fold away, and
 * the list has to measure them again afterwards.
 */
#include "client/features/zarnel/tiers/ladder/ui/rewards_tier_container_view.h"

#include <algorithm>

#include "client/features/rewards/reward.h"
#include "client/features/rewards/reward_extensions.h"
#include "client/features/zarnel/tiers/ladder/ui/reward_tier_widget.h"
#include "client/features/zarnel/tiers/ladder/ui/tier_rows.h"
#include "client/features/zarnel/tiers/reward_tier_extensions.h"
#include "client/features/zarnel/tiers/tier_extensions.h"
#include "engine/motion/rect_tweens.h"
#include "engine/motion/sequence.h"
#include "engine/motion/value_tween.h"

template class qs::KnownComponent<qs::zarnel::RewardsTierContainerView>;

namespace qs::zarnel {
namespace {

constexpr AnimatorHash kExpand = "Expand", kCollapse = "Collapse";

}  // namespace

void RewardsTierContainerView::SetupSubView(const rewards::RewardTier& tier, RewardsListContainerView& list,
                                            const TierSetup& setup) {
  _list = &list;
  _tierId = tier.Id;
  _isV2Enabled = setup.IsV2Enabled;
  // Tells a regular tier from a tutorial one, which gets rows but no header updates, progress or
  // scroll cursor.
  _hasHeader = true;
  // In the first form, the first tier has no header, because the player is in it from the start.
  const bool isHeaderShown = _isV2Enabled || tier.From != 0;
  TierItem->Configure(tier, setup.Badge, setup.ZarnelBalance >= tier.From, isHeaderShown);
  if (isHeaderShown) list.AddContainerItem(*TierItem);
  if (_isV2Enabled) {
    SetupV2(tier, setup);
  } else {
    AddPerks(tier);
  }
}

void RewardsTierContainerView::SetupV2(const rewards::RewardTier& tier, const TierSetup& setup) {
  AddPerksV2(tier, setup.PerkAnimations);
  if (ExpandButton) ExpandButton->Clicked += {this, &RewardsTierContainerView::ToggleExpansion};
  ShowProgress(tier, setup.ZarnelBalance);
  // Must be settled before UpdateSubView adds rows, since AddRow reads it to decide whether a new
  // row starts folded.
  _isExpanded = TierRows::IsOpenAtFirst(tier, setup.CurrentTierIndex, setup.ZarnelBalance);
  ShowArrow();
  const bool isFirst = tier.From == 0;
  if (InfoText) InfoText->Owner().SetActive(isFirst);
  if (InfoButton) {
    InfoButton->Owner().SetActive(isFirst);
    InfoButton->Clicked += {this, [this] { InfoButtonClicked(); }};
  }
}

// Hiding this object does not hide the milestones, because their rows are created under the list's
// content panel.
void RewardsTierContainerView::SetupTutorialSubView(const rewards::RewardTier& tier, RewardsListContainerView& list) {
  _list = &list;
  _tierId = tier.Id;
  Owner().SetActive(false);
}

void RewardsTierContainerView::SetupLastTier() {
  // The form is known only after SetupSubView, so this has to be called later than that.
  if (!_isV2Enabled) return;
  if (ExpandButton) ExpandButton->Owner().SetActive(false);
  if (ProgressBar) ProgressBar->Owner().SetActive(false);
}

void RewardsTierContainerView::AddPerks(const rewards::RewardTier& tier) {
  // Puts a plus before every icon but the first: two perks and a box give perk, plus, perk, plus,
  // box.
  const auto separate = [this] {
    if (PerksParent->ChildCount() > 0) PerkTemplates->PlusIcon.Create(PerksParent.Get());
  };
  for (const TierRows::PerkTemplate each : TierRows::PerksOf(tier)) {
    separate();
    ((*PerkTemplates).*each).Create(PerksParent.Get());
  }
  // All boxes share a single icon that shows their total amount, placed after the other perks.
  const auto boxes = TierRows::BoxesOf(tier);
  if (boxes.empty()) return;
  separate();
  PerkTemplates->CollectablesBoxReward.Create(PerksParent.Get()).ConfigureWithTotalAmount(boxes, nullptr, nullptr);
}

void RewardsTierContainerView::AddPerksV2(const rewards::RewardTier& tier,
                                          const std::shared_ptr<AnimationSynchronizePayload>& animations) {
  std::vector<Handle<GameObject>> perks;
  // The widgets are configured in a second pass, because whether the perks need pages is known
  // only when all icons have been counted.
  std::vector<std::pair<RewardTierWidget*, std::string>> explained;
  for (const auto& each : tier.Rewards) {
    const auto* perk = PerkTemplatesV2->GetRewardTemplate(*each);
    // A reward without a template gets no icon, and so does not count towards the pages either.
    if (!perk || !*perk) continue;
    GameObject& icon = perk->Create(PerksParent.Get());
    perks.emplace_back(&icon);
    const std::string type = rewards::RewardExtensions::GetTooltipType(*each).value_or("");
    if (auto* widget = icon.Get<RewardTierWidget>()) {
      explained.emplace_back(widget, TierExtensions::GetTooltipDescription(tier.Tooltips, type));
    }
  }
  // With 4 objects per page, 5 icons need pages and 4 do not. The limit is raised to at least 0
  // before the cast, since a negative number would turn into a huge unsigned one.
  const bool hasPages = PerkPages && perks.size() > static_cast<std::size_t>(std::max(*PerkPages->ObjectsPerPage, 0));
  for (const auto& [widget, description] : explained) {
    // Levels count from 1, so index 2 is explained as tier 3. Without pages the payload is null,
    // and an open tooltip pauses nothing.
    widget->Configure(tier.TierIndex + 1, description, hasPages ? animations : nullptr);
  }
  if (!PerkPages) return;
  // The payload is dereferenced here, so the setup must supply one whenever PerkPages exists.
  animations->OnPlayAnimation += {PerkPages.Get(), &rewards::FadeObjectsPagesView::ResumeAnimations};
  animations->OnStopAnimation += {PerkPages.Get(), &rewards::FadeObjectsPagesView::PauseAnimations};
  PerkPages->Initialize(perks);
}

void RewardsTierContainerView::UpdateSubView(const rewards::RewardTier& tier, std::int64_t zarnelBalance,
                                             bool isFrenzyActive) {
  for (const auto& each : TierRows::MilestonesOf(tier)) {
    const bool isUnlocked = zarnelBalance >= each->RequiredQSPoints;
    Row* row = FindRow(each->RequiredQSPoints);
    if (row) {
      // Stores the latest milestone object, which is the one Collect hands on after a click.
      row->Milestone = each;
      row->View->RefreshRewardDisplay(*each, isUnlocked, isFrenzyActive);
    }
    MilestoneRewardItemView& view = row ? *row->View : AddRow(each, isUnlocked, isFrenzyActive);
    // Ends up at the last unlocked milestone in list order: with 100, 200 and 300 points and a
    // balance of 250, that is the row for 200.
    if (isUnlocked) _lastUnlockedRow = &view;
  }
  if (!_hasHeader) return;
  const bool isTierUnlocked = zarnelBalance >= tier.From;
  TierItem->SetIsUnlocked(isTierUnlocked);
  if (isTierUnlocked) _list->SetScrollCursorTarget(GetCurrentScrollTarget());
  if (_isV2Enabled) ShowProgress(tier, zarnelBalance);
}

MilestoneRewardItemView& RewardsTierContainerView::AddRow(const std::shared_ptr<rewards::RewardMilestone>& milestone,
                                                          bool isUnlocked, bool isFrenzyActive) {
  // The V2 form falls back to the ordinary template if it has none of its own.
  const auto& original = _isV2Enabled && MilestoneTemplateV2 ? MilestoneTemplateV2 : MilestoneTemplate;
  MilestoneRewardItemView& view = original.Create(&_list->GetContentPanel());
  const std::int64_t points = milestone->RequiredQSPoints;
  // Captures the points and not the Row, because _rows can move its elements when it grows and the
  // row's milestone is replaced on updates.
  view.CollectClicked += {this, [this, points](Vector3 position) { Collect(points, position); }};
  view.ShowDiamondConfirmationPopup += {this, [this] { ShowDiamondConfirmationPopup(); }};
  view.OpenShop += {this, [this](auto tab) { OpenShop(tab); }};
  view.Configure(*milestone, isUnlocked, isFrenzyActive);
  // A row of a folded tier gets no height and no scale before the list takes it, so it does not
  // appear open at first.
  if (_isV2Enabled && !_isExpanded) {
    view.Rect().SetSize(Axis::Vertical, 0);
    view.Rect().SetLocalScale({0, 0, 0});
  }
  _list->AddContainerItem(view);
  _rows.push_back({milestone, &view});
  return view;
}

// The points act as the key, so they must be unique within the tier: a second milestone with the
// same points would refresh the first one's row. The pointer holds only until a row is added.
RewardsTierContainerView::Row* RewardsTierContainerView::FindRow(std::int64_t points) {
  const auto found =
      std::ranges::find_if(_rows, [points](const Row& each) { return each.Milestone->RequiredQSPoints == points; });
  return found == _rows.end() ? nullptr : &*found;
}

void RewardsTierContainerView::Collect(std::int64_t points, Vector3 buttonPosition) {
  const Row& row = *FindRow(points);
  // Disables the button before the event goes out, so a second tap cannot start another request.
  // ToggleCollectionOnItem ends this state.
  row.View->BeginCollection();
  CollectRewardClicked(row.Milestone, _tierId, buttonPosition);
}

void RewardsTierContainerView::ToggleCollectionOnItem(const rewards::RewardMilestone& milestone, bool enable) {
  const Row* row = FindRow(milestone.RequiredQSPoints);
  if (!row) return;
  row->View->EndCollection();
  // With enable true, the button simply becomes usable again if the milestone is still
  // collectable. Otherwise the row is marked as collected at once, without waiting for the next
  // UpdateSubView.
  if (!enable) row->View->SetRewardCollected(true, true);
}

void RewardsTierContainerView::SetTradeButton(const ZarnelRewardsTradeData& trade) {
  // Clears the previous row first, so at most one row offers a trade, and none does if trading is
  // impossible or the milestone has no row here.
  HideTradeButton();
  const Row* row = trade.CanTrade() ? FindRow(trade.NextMilestoneZarnelPoints) : nullptr;
  if (!row) return;
  _rowWithTrade = row->View;
  _rowWithTrade->SetTradeButton({trade.HasEnoughDiamondsToUnlock, trade.Cost});
}

void RewardsTierContainerView::HideTradeButton() {
  if (_rowWithTrade) _rowWithTrade->HideTradeButton();
  _rowWithTrade = nullptr;
}

const RewardItemView* RewardsTierContainerView::GetCurrentScrollTarget() const {
  // Prefers the last unlocked milestone, then the header. A tutorial tier without an unlocked row
  // yields null.
  if (_lastUnlockedRow) return _lastUnlockedRow.Get();
  return _hasHeader ? TierItem.Get() : nullptr;
}

void RewardsTierContainerView::ShowProgress(const rewards::RewardTier& tier, std::int64_t zarnelBalance) {
  const float progress = RewardTierExtensions::GetTierProgress(tier, zarnelBalance);
  if (ProgressBar) ProgressBar->SetProgress(progress);
  // The cast cuts off the fraction, so a progress of 0.999 shows 99% and not a premature 100%.
  if (ProgressText) ProgressText->SetText(std::to_string(static_cast<int>(progress * 100)) + "%");
}

void RewardsTierContainerView::ToggleExpansion() {
  _isExpanded = !_isExpanded;
  ShowArrow();
  // Stays disabled until the sequence completes, so taps cannot reverse a running animation.
  ExpandButton->Interactable = false;
  _list->SetNeedRepositionContent();

  const float scale = _isExpanded ? 1 : 0;
  const float height = _isExpanded ? RowHeight : 0;
  _expansion.Kill();
  // The interval covers the whole duration while the tweens join alongside it, so the button is
  // also released after that time if the tier has no rows.
  Sequence sequence = Sequence::Create().AppendInterval(ExpandDuration);
  for (const Row& each : _rows) {
    RectTransform& rect = each.View->Rect();
    const auto setHeight = [&rect](float value) { rect.SetSize(Axis::Vertical, value); };
    sequence = sequence.Join(TweenScale(rect, scale, ExpandDuration).SetEase(*ExpandEase))
                   .Join(TweenValue(rect.Size().Y, height, ExpandDuration, {&*each.View, setHeight})
                             .SetTarget(rect)
                             .SetEase(*ExpandEase));
  }
  _expansion = sequence.OnComplete({this, [this] {
                                      ExpandButton->Interactable = true;
                                      // The list measures the rows again once they have their
                                      // final height.
                                      RemeasureRows();
                                    }});
}

// Opens the tier at once, without tweens, so the rows are measured again right here and not on
// completion.
void RewardsTierContainerView::Expand() {
  _isExpanded = true;
  for (const Row& each : _rows) {
    each.View->Rect().SetSize(Axis::Vertical, RowHeight);
    each.View->Rect().SetLocalScale({1, 1, 1});
  }
  ShowArrow();
  RemeasureRows();
}

// The animator forgets its state whenever the ladder is hidden.
void RewardsTierContainerView::ShowArrow() {
  if (!ExpandButtonAnimator) return;
  // Clears the opposite trigger first, or one that is still pending could turn the arrow back.
  ExpandButtonAnimator->ResetTrigger(_isExpanded ? kCollapse : kExpand);
  ExpandButtonAnimator->SetTrigger(_isExpanded ? kExpand : kCollapse);
}

void RewardsTierContainerView::RemeasureRows() {
  std::vector<const widgets::IContainerItem*> rows;
  for (const Row& each : _rows) rows.push_back(each.View.Get());
  _list->SetContainerItemDirty(rows);
  _list->UpdateContentSize(false);
}

void RewardsTierContainerView::Dispose() {
  // Stops the tweens, which would otherwise go on changing the rows and finally call back into the
  // list.
  _expansion.Kill();
  if (PerkPages) PerkPages->Dispose();
}

}  // namespace qs::zarnel
