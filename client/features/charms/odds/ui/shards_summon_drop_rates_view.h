/*
 * Declares the three levels of the summon popup: the popup itself, a panel for each summon, and
 * the block of rewards inside a panel. Data comes in through the SetupView of the popup, which
 * calls that of the panels, which calls that of the block.
 */
#pragma once

#include <vector>

#include "client/features/charms/assets/charm_fragment_builder.h"
#include "client/features/charms/odds/impl/summon_odds.h"
#include "client/features/rewards/odds/reward_pack_drop_rates_view.h"
#include "engine/motion/animator.h"

namespace qs::charms {

// What the popup needs to show charms.
struct ShardsSummonDropRatesViewModel {
  // Both members are references, so the model and the manager must outlive this struct. The member
  // hides the type of the same name, hence the qualified type.
  const charms::CharmsModel& CharmsModel;
  CharmsIconsDownloadManager& IconDownloadManager;
};

// Lists the fragments that a summon can bring.
class ShardsSummonDropRatesItemInfoView final : public rewards::BaseDropRatesItemInfoView {
 public:
  Ref<GameObject> PackHeader{"_packHeader"};
  Asset<CharmFragmentBuilder> FragmentBuilder{"_charmFragmentBuilder"};

  // Joins the rates of all packs into a single list of charms.
  void SetupView(const rewards::RewardPackDropRatesList& packs, const ShardsSummonDropRatesViewModel& viewModel);
};

// The panel of one summon.
class ShardsSummonDropRatesItemView final : public rewards::BaseDropRatesItemView {
 public:
  Ref<GameObject> BasicSummonHeader{"_basicSummonHeaderContainer"};
  Ref<GameObject> AdvancedSummonHeader{"_advancedSummonHeaderContainer"};
  Ref<Text> BasicCost{"_basicCostLabel"};
  Ref<Text> AdvancedCost{"_advancedCostLabel"};
  // Used only for a summon that has drop rates.
  TemplateRef<ShardsSummonDropRatesItemInfoView> InfoTemplate{"_infoTemplate"};

  void SetupView(const ShardSummonDropRatesData& summon, const ShardsSummonDropRatesViewModel& viewModel);
};

class ShardsSummonDropRatesView final : public rewards::RewardPackDropRatesView {
 public:
  Ref<GameObject> CloseButtonContainer{"_closeButtonContainer"};
  Ref<Animator> PopupAnimator{"_animator"};

  // Adds the panels in the order of the summons, then starts the popup's animation.
  void SetupView(const std::vector<ShardSummonDropRatesData>& summons, const ShardsSummonDropRatesViewModel& viewModel);
};

}  // namespace qs::charms
