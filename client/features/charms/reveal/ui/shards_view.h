#pragma once

#include <vector>

#include "client/features/charms/assets/shards_assets_configuration.h"
#include "client/features/charms/parts/charms_toggle_button.h"
#include "client/features/charms/reveal/ui/shards_summon_tooltip.h"
#include "client/features/charms/reveal/ui/summon_button.h"
#include "client/gui/views/closable_view.h"
#include "engine/motion/animator.h"

namespace qs::charms {

struct ShardsTypeInfo {
  Setting<CharmsShardType> Type{"Type"};
  RefList<GameObject> SceneObjects{"SceneObjects"};  // seen only while this type is shown
};

// Offers the summons of normal or of special shards.
class ShardsView final : public views::BaseClosableView {
 public:
  static constexpr AnimatorHash ViewOut = "ViewOut";  // the trigger, and the event at the end

  Event<CharmsShardType> SummonShardsTypeChoose;
  Event<int> SummonClicked;  // carries the trade action's id
  Event<> ViewFaded;

  Ref<CharmsToggleButton> BasicToggle{"_basicToggle"};
  Ref<CharmsToggleButton> AdvancedToggle{"_advancedToggle"};
  Ref<Animator> ScreenAnimator{"_animator"};
  Asset<ShardsAssetsConfiguration> ShardIcons{"_shardsAssetsConfiguration"};
  RefList<SummonButton> SummonButtons{"_summonButtons"};
  RecordList<ShardsTypeInfo> ShardsInfo{"_shardsInfo"};
  Ref<ShardsSummonTooltip> SummonTooltip{"_summonTooltip"};

  void Initialize() override;

  // Buttons beyond the offers keep what they show. Without any offer, nothing changes.
  void SetTradeActionsData(const std::vector<DisplayTradeActionData>& offers);
  void FadeOut();  // for good: the screen takes no more taps
  // On the button that was clicked last.
  void ShowGetMoreShardsTooltip();
  void SelectShardTypeToggle(CharmsShardType type);

 private:
  void ShowObjectsOf(CharmsShardType type);
  void OnSummonButtonClicked(int tradeActionId);

  int _lastClicked = 0;
};

}  // namespace qs::charms
