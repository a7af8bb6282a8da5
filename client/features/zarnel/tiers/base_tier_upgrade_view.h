#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/features/rewards/strips/fade_objects_pages_view.h"
#include "client/features/zarnel/tiers/tier_extensions.h"
#include "client/features/zarnel/tiers/tier_group_reward_provider.h"
#include "client/features/zarnel/tiers/tier_reward_provider_v2.h"
#include "client/features/zarnel/tiers/tier_upgrade_bonus.h"
#include "engine/assets/asset_field.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"

namespace qs::zarnel {

struct TierUpgradeViewModel {
  std::string TierName;
  int TierIndex = 0;
  bool IsTierFive = false;
  std::shared_ptr<const Sprite> TierSprite;
  std::vector<std::shared_ptr<rewards::Reward>> Rewards;  // what the tier grants
  TierExtensions::Tooltips Tooltips;
  bool IsV2Enabled = false;
};

// What the popup about a new tier shows. Each tier has a template of its own.
//
// The first form reveals the rewards one after the other. The second form (V2) has two pages: the rewards, and their
// explanations.
class BaseTierUpgradeView final : public Component {
 public:
  Event<> CloseButtonClicked;

  Ref<Image> Icon{"_icon"};
  Ref<Button> CloseButton{"_closeButton"};
  Ref<widgets::Localizable> DescriptionText{"_descriptionText"};

  // The first form only.
  Ref<TierUpgradeRewardProvider> RewardTemplates{"_tierGroupRewardProvider", Presence::Optional};
  Ref<GameObject> RewardsContainer{"_rewardsContainer", Presence::Optional};
  Setting<float> AnimationDelayPerReward{"_animationDelayPerReward"};  // in seconds
  Setting<float> InitialAnimationDelay{"_initialAnimationDelay"};

  // V2 only.
  Ref<GameObject> BonusUpgradesContainer{"_bonusUpgradesContainer", Presence::Optional};
  Asset<TierUpgradeBonusProvider> BonusTemplates{"_tierUpgradeBonusProvider", Presence::Optional};
  Ref<Button> NextButton{"_nextButton", Presence::Optional};
  Ref<rewards::FadeObjectsPagesView> FadePagesView{"_fadePagesView", Presence::Optional};
  Asset<TierRewardProviderV2> RewardTemplatesV2{"_tierRewardProvider", Presence::Optional};
  Ref<Animator> PageAnimator{"_animator", Presence::Optional};

  void Configure(TierUpgradeViewModel viewModel);
  // Ends all movement.
  void Dispose();

 private:
  void OnCreated() override;
  void OnDestroyed() override { Dispose(); }

  void ShowRewardRow();
  void AddToRow(const TemplateRef<GameObject>& entry, bool hasPlusIcon);
  void AddHidden(GameObject& copy);
  Routine Reveal();
  void ShowFirstPage();
  void ShowSecondPage();
  void Close();

  TierUpgradeViewModel _viewModel;
  std::vector<Handle<GameObject>> _row;  // revealed in this order
  RoutineHandle _reveal;
};

}  // namespace qs::zarnel
