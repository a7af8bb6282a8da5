/*
 * Holds the data and the controls of the screen on which a wildcard's points go to one card. A
 * view model fills the screen through Setup, and ShowRewards can later update the tiles that Setup
 * made. The player's decisions leave through the two events, and ShowUpgrade plays the result once
 * the owner of the view has it.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/features/collectables/cards/collectables_set_rewards_view.h"
#include "client/features/collectables/cards/trade_points_summary_view.h"
#include "client/features/collectables/overdrive/lab_overdrive_collectables_subview.h"
#include "client/features/collectables/wildcards/ui/wildcard_collectables_item_selection.h"
#include "client/gui/views/root_view.h"
#include "engine/motion/curve.h"
#include "engine/ui/line_layout_group.h"

namespace qs::collectables {

// The defaults stand for a screen without a choice; the presenter returns them unchanged when it
// cannot find the wildcard or the set.
struct CollectablesWildcardsHomeViewModel {
  std::vector<CollectablesWildcardUpgradeSelectionItem> Items;
  CollectablesAlbumSetType AlbumSetType = CollectablesAlbumSetType::Bronze;
  int WildcardPoints = 0;
  rewards::RewardSeq SetRewards;
  // The album's balance of duplicates before the upgrade. Points that the card cannot take are
  // counted on top of it.
  std::int64_t TradePoints = 0;
};

class CollectablesWildcardsHomeView final : public views::RootView {
 public:
  // Triggers of ScreenAnimator. Upgrade is set once for each step, the last two of the sequence
  // being its frame: ToCenter before the steps and UpgradeEnded after them.
  static constexpr AnimatorHash ToSelectedItemHash = "ToSelected";
  static constexpr AnimatorHash ToDeSelectedItemHash = "ToDeselected";
  static constexpr AnimatorHash ToCenteredItemHash = "ToCenter";
  static constexpr AnimatorHash UpgradeItemHash = "Upgrade";
  static constexpr AnimatorHash UpgradeEndedHash = "UpgradeEnded";

  Event<> LabButtonClicked;
  Event<int> UpgradeItemSelected;  // carries the card's id

  Ref<GameObject> ItemParent{"_itemParent"};
  Ref<HorizontalLayoutGroup> ItemsLayout{"_itemsLayout"};
  TemplateRef<WildcardCollectablesItemSelection> ItemTemplate{"_itemTemplate"};
  Ref<GameObject> LoadingScreen{"_loadingScreen"};
  Ref<Text> CardShardsAmountText{"_cardShardsAmountText"};
  Ref<CollectablesSetRewardsView> SetRewards{"_setRewardsView"};
  Ref<Button> ConfirmButton{"_confirmButton"};
  Ref<Button> DeselectButton{"_deselectButton"};
  Ref<Button> LabButton{"_labButton"};
  Ref<GameObject> Logo{"_logo"};
  Ref<GameObject> SmallSpinner{"_smallSpinner"};
  Ref<TradePointsSummaryView> TradePointsSummary{"_tradePointsSummary"};
  Ref<LabOverdriveCollectablesSubview> LabOverdriveView{"_labOverdriveCollectablesSubview"};
  Ref<Animator> ScreenAnimator{"_animator"};
  Ref<RectTransform> CenterPositionTarget{"_centerPositionTarget"};
  // The move and the scaling start together, but ShowUpgrade waits for the scaling only. At 0.5
  // and 0.5 both end at once; a move of 0.8 would run on for 0.3 seconds into the first step.
  Setting<float> MoveToCenterDuration{"_moveToCenterDuration", 0.5f};
  Setting<float> ScaleToCenterDuration{"_scaleToCenterDuration", 0.5f};
  Setting<Easing> MoveToCenterEase{"_moveToCenterEase", Easing::OutQuad};
  // Multiplies the scale that the tile has at the start. The default curve ends at 1.3, so a tile
  // at 0.8 grows to 1.04.
  Setting<Curve> ScaleMultiplierCurve{"_scaleMultiplierCurve", Curve({{0, 1}, {1, 1.3f}})};
  Setting<float> TradePointsAnimationDuration{"_tradePointsAnimationDuration", 1};
  Setting<Easing> TradePointsAnimationEase{"_tradePointsAnimationEase", Easing::OutQuad};
  Ref<GameObject> InfoPanel{"_infoPanel"};
  Ref<Button> OpenInfoButton{"_openInfoButton"};
  Ref<Button> CloseInfoButton{"_closeInfoButton"};

  void Initialize() override;
  void Setup(const CollectablesWildcardsHomeViewModel& model);
  // Changes the rewards on existing tiles; it neither adds nor removes one.
  void ShowRewards(const CollectablesWildcardsHomeViewModel& model);
  // Shows the selected card rise level by level, and then what is left over. The lab button leads out afterwards.
  Task<> ShowUpgrade(CollectablesWildcardItemUpgradeData upgrade);

 private:
  void SelectItem(std::size_t index);
  void DeselectItem();
  void ConfirmItem();
  Task<> MoveToCenter(GameObject& tile);
  Task<> CountTradePoints(int points);

  // In the order of the model's items. The order must not change after Setup, because the click
  // handlers and _selected hold positions in it.
  std::vector<Handle<WildcardCollectablesItemSelection>> _tiles;
  std::size_t _selected = 0;
  // Set by Setup and left alone by ShowRewards; the base from which CountTradePoints counts.
  std::int64_t _tradePoints = 0;
};

}  // namespace qs::collectables
