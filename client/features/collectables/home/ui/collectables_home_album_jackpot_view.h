#pragma once

#include <cstdint>
#include <optional>

#include "client/features/collectables/home/ui/collectables_home_album_jackpot_item_view.h"
#include "client/features/rewards/item_views/currency_reward_view.h"
#include "client/gui/widgets/localizable.h"
#include "engine/ui/text.h"

namespace qs::collectables {

class Set;

// The letters of the jackpot set, and what the player gets for all of them.
class CollectablesHomeAlbumJackpotView final : public Component {
 public:
  Event<std::shared_ptr<Item>> OnJackpotItemSelected;

  RefList<CollectablesHomeAlbumJackpotItemView> JackpotItemViews{"_jackpotItemViews"};
  Ref<rewards::CurrencyRewardView> JackpotRewardView{"_jackpotRewardView"};
  Ref<Button> JackpotRewardButton{"_jackpotRewardButton"};
  Ref<GameObject> FireworksContainer{"_jackpotFireworksContainer"};
  Ref<widgets::Localizable> JackpotRewardText{"_jackpotRewardText"};
  Ref<Text> JackpotRewardTextValue{"_jackpotRewardTextValue"};
  // In seconds.
  Setting<float> CardsAnimationInterval{"_jackpotCardsAnimationIntervalTime"};
  Setting<float> CompleteSequenceInterval{"_jackpotCardsCompleteSequenceIntervalTime"};
  Setting<float> CompleteOutroDelay{"_jackpotCardsCompleteOutroDelayTime"};

  void SetupView(std::shared_ptr<Set> set);
  int CanBeSynchronisedItemViewsCount() const;
  // Lights up the new letters one after the other, and celebrates if the set is complete.
  Routine SynchroniseView();
  // Lights them up at once. Ends a celebration.
  void RefreshView();

  void OnCreated() override;
  void OnEnabled() override { FireworksContainer->SetActive(false); }

 private:
  Routine PlayEntry();
  void PlayAll(AnimatorHash trigger);
  void ShowReward();
  void ShowLabel(const char* key, std::optional<int> value = {});

  CollectablesJackpotItemUpgradeHelper& _upgrades = Inject<CollectablesJackpotItemUpgradeHelper>();
  std::shared_ptr<Set> _set;
  RoutineHandle _entry;
};

}  // namespace qs::collectables
