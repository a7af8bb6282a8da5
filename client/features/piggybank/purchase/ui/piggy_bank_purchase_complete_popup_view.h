#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/features/piggybank/purchase/ui/piggy_bank_purchase_complete_smashing_sequence_view.h"
#include "client/features/piggybank/shop/piggy_bank_shop_popup_stamps_view.h"
#include "client/features/rewards/popups/uncollected_rewards_view.h"
#include "client/gui/widgets/localizable.h"
#include "engine/ui/canvas.h"

namespace qs::piggybank {

class PiggyBankPurchaseCompleteRewardView;

struct PiggyBankPurchaseCompleteSmashingSequenceViewPair {
  Setting<std::string> ProductType{"_productType"};
  TemplateRef<PiggyBankPurchaseCompleteSmashingSequenceView> SmashingSequence{"_smashingSequenceTemplate"};
};

// The player smashes the piggy banks, and then sees what was in them.
class PiggyBankPurchaseCompletePopupView final : public rewards::UncollectedRewardsView {
 public:
  RecordList<PiggyBankPurchaseCompleteSmashingSequenceViewPair> SmashingSequences{"_smashingSequences"};
  Ref<GameObject> SmashingSequenceContainer{"_smashingSequenceContainer"};
  Ref<widgets::Localizable> SubHeader{"_subHeader"};
  Ref<Canvas> RewardsCanvas{"_rewardsCanvas"};
  Ref<CanvasGroup> RewardsCanvasGroup{"_rewardsCanvasGroup"};
  Ref<PiggyBankShopPopupStampsView> StampsPanel{"_stampsView"};
  Ref<GameObject> StampRewardsDescription{"_stampRewardsDescriptionContainer"};
  Setting<int> StampRewardsHeight{"_mainContainerHeightWithStampRewards"};

  // Call these three, in any order, before ConfigureView.

  // A full card is not shown here: the shop celebrates it.
  void SetupPiggyBankStampsView(bool areStampsAvailable, const IPiggyBankStampsReader& stamps);
  // Hides the rewards until the banks are smashed. The costume may be null.
  void SetupSmashingSequenceView(const std::string& productType, const std::vector<std::shared_ptr<IPiggyBank>>& banks,
                                 const GameObject* zarnelCostume);
  // The bonus rewards tell what the purchase would have brought without stamps. Special rewards come from a full card.
  void SetupRewardsView(const std::string& productType, const rewards::RewardSeq& rewards,
                        const rewards::RewardSeq& bonusRewards, bool hasSpecialRewards);

 private:
  void ConfigureRewardView(rewards::WrappedRewardType type, CanvasGroup& group) override;
  void HandleClaimButtonClick() override;

  Routine ShowStamps(const IPiggyBankStampsReader& stamps);
  void OnSmashed();
  void SetRewardsViewStatus(bool isOn);
  void Describe(rewards::WrappedRewardType type, PiggyBankPurchaseCompleteRewardView& item) const;

  rewards::WrappedRewardList _rewards;
  rewards::WrappedRewardList _bonusRewards;
  bool _hasSpecialRewards = false;
};

}  // namespace qs::piggybank
