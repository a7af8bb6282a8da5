/*
 * Declares the reward popup: references into its template, the texts that can be set there, and
 * one entry point, Show, that fills it for a single reward.
 */
#pragma once

#include <string>

#include "client/features/minigames/whack_a_mole/ui/event_popup.h"
#include "client/features/minigames/whack_a_mole/ui/reward_assets.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace qs::whack_a_mole {

// Celebrates a reward from under a mole, or new hammers.
class CelebrateView final : public EventPopup {
 public:
  Sibling<RewardsAssetsHolder> Assets;
  Ref<Text> Title{"_titleText"};
  Ref<Text> Description{"_descriptionText"};
  Ref<Text> Amount{"_amountText"};
  Ref<Image> RewardIcon{"_rewardIcon"};
  Ref<Button> CollectButton{"_buttonCollect"};
  Ref<Button> ContinueButton{"_buttonContinue"};  // in its place for an item that the stage asks for
  Ref<GameObject> ButtonEffect{"_buttonEffect"};
  Ref<GameObject> CoinExplosion{"_coinExplosionRoot"};

  // In seconds, and used just for rewards whose data asks for AutoClose.
  Setting<float> AutoCloseTime{"_autoCloseTime", 2.5f};
  // {0} receives the number of goal items left, already wrapped in a color tag.
  Setting<std::string> MoreItemsToFind{"MoreItemsToFind", "Only {0} more to find!"};
  Setting<std::string> MoveToNextStage{"MoveToNextStage", "\nLet's move to the next stage!"};
  Setting<std::string> NewHammersTitle{"_updatedHammersTitle", "GREAT!"};
  Setting<std::string> NewHammersDescription{"_updatedHammersDescription", "You got more hammers!"};

  void Show(const CelebratePopupData& data);

 private:
  void OnCreated() override;
  // Accepts null assets and then returns an empty text, except for new hammers, whose text does
  // not depend on them.
  std::string Describe(const CelebratePopupData& data, const RewardAssetData* assets) const;
  void HideAsReward();

  // Kept from Show because the click and timer handlers get no reward data.
  RewardType _type = RewardType::None;
};

}  // namespace qs::whack_a_mole
