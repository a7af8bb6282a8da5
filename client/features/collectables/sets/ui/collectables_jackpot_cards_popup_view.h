#pragma once

#include <memory>
#include <vector>

#include "base/container.h"
#include "client/features/collectables/sets/ui/collectables_jackpot_card_view.h"
#include "client/features/collectables/sets/ui/collectables_jackpot_leaderboard_sub_view.h"
#include "client/features/rewards/item_views/currency_reward_view.h"
#include "client/gui/views/root_view.h"
#include "client/gui/widgets/localizable.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"

namespace qs::collectables {

class ICollectablesSeasonalAssetsDownloadManager;
class Set;
class SpecialReward;

// A letter of the jackpot set.
struct JackpotCard {
  std::shared_ptr<const Item> Letter;
  bool ShouldShowUpgrade = false;  // the player sees it in this state for the first time
};

// The letters of the jackpot set, what they bring, and who was the first to have them all.
class CollectablesJackpotCardsPopupView final : public views::RootView {
 public:
  Event<> BackButtonClicked;
  Event<const Item&> SetItemUpgradeRequest;  // the player has seen the letter in its current state

  RefList<CollectablesJackpotCardView> Cards{"_jackpotCardViews"};
  Ref<CollectablesJackpotLeaderboardSubView> Leaderboard{"_leaderboardSubView"};
  Ref<rewards::CurrencyRewardView> JackpotReward{"_jackpotRewardView"};
  Ref<rewards::CurrencyRewardView> ConsolationReward{"_consolationRewardView"};
  Ref<GameObject> ConsolationContainer{"_consolationContainer"};
  Ref<GameObject> ClaimedContainer{"_claimedTextContainer"};
  Ref<GameObject> PlatformHighlight{"_platformHighlight"};
  Ref<Button> BackButton{"_backButton"};
  Ref<Text> RemainingJackpots{"_remainingJackpotsText"};
  Ref<Text> ConsolationLabel{"_consolationRewardLabel"};
  Ref<Text> ClaimedText{"_claimedText"};
  RefList<Image> JackpotLetters{"_jackpotLetters"};
  RefList<Image> DisabledJackpotLetters{"_disabledJackpotLetters"};

  void Initialize() override;

  void SetupView(const Set& jackpotSet, const std::vector<JackpotCard>& cards,
                 const CollectablesJackpotLeaderboard& leaderboard);

 private:
  void ShowRewards(const SpecialReward& reward, bool isCompleted);

  ICollectablesSeasonalAssetsDownloadManager& _assets = Inject<ICollectablesSeasonalAssetsDownloadManager>();
  localisation::ILocalizationManager& _texts = Inject<localisation::ILocalizationManager>();
};

}  // namespace qs::collectables
