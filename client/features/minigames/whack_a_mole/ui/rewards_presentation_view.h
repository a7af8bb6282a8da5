#pragma once

#include <string>
#include <vector>

#include "client/features/minigames/whack_a_mole/ui/event_popup.h"
#include "client/features/minigames/whack_a_mole/ui/reward_assets.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace qs::whack_a_mole {

// One prize that hides in the stage.
class RewardsPresentationItem final : public Component {
 public:
  Sibling<RewardsAssetsHolder> Assets;
  Ref<Image> Icon{"_icon"};
  Ref<Text> Amount{"_textLabel"};
  Ref<Animator> Effect{"_fx"};

  void Show(const PresentedReward& reward);
};

// What the player can win in a stage, before it starts.
class RewardsPresentationView final : public EventPopup {
 public:
  Event<> Closing;  // begins to hide

  Ref<Text> Title{"_title"};
  RefList<RewardsPresentationItem> Items{"_rewardPresentationItems"};
  Ref<Button> CloseButton{"_closeButton"};
  // The animation calls it once for each prize.
  Operation ShowNextEffect{"HandleOnItemShown", &RewardsPresentationView::PlayNextEffect};

  void Show(const std::string& stage, const std::vector<PresentedReward>& rewards);

 private:
  void OnCreated() override;
  void PlayNextEffect();

  std::size_t _shownItems = 0;
};

}  // namespace qs::whack_a_mole
