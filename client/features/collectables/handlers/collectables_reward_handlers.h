#pragma once

#include "base/container.h"
#include "client/features/rewards/uncollected/uncollected_rewards_handler.h"
#include "client/gui/popups/handler.h"

namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::collectables {

class ICollectablesAlbumUpgradeModel;
class ICollectablesModel;
class ICollectablesWildCardsRewardsModel;
class IWildCardJourneysTutorialManager;
class IWildcardsModel;

// Lets the player open his boxes.
class CollectablesShowCardsRevealHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override;

 private:
  ICollectablesModel& _collectables = Inject<ICollectablesModel>();
  ICollectablesAlbumUpgradeModel& _upgrades = Inject<ICollectablesAlbumUpgradeModel>();
  effects::ICollectionAnimationModel& _flights = Inject<effects::ICollectionAnimationModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

// Shows what the levels brought to which a wildcard has raised a card.
class WildcardUpgradeRewardsDisplayHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override;

 private:
  IWildcardsModel& _wildcards = Inject<IWildcardsModel>();
  ICollectablesAlbumUpgradeModel& _upgrades = Inject<ICollectablesAlbumUpgradeModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

// Shows what new levels brought earlier if the player could not claim it: the response was lost, or another screen took
// the place of the popup.
class UnclaimedLevelRewardsHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override;

 private:
  rewards::IUncollectedRewardsModel& _uncollected = Inject<rewards::IUncollectedRewardsModel>();
  ICollectablesAlbumUpgradeModel& _upgrades = Inject<ICollectablesAlbumUpgradeModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

// Offers the cards' gifts. Not in either handler set: the home of the cards runs it in a separate batch.
class UncollectedCollectableGiftRewardsHandler final : public rewards::BaseUncollectedRewardsHandler {
 public:
  UncollectedCollectableGiftRewardsHandler()
      : BaseUncollectedRewardsHandler({rewards::RewardSourceType::CollectableGift}) {}

 private:
  void ShowUncollectedRewardsPopup(rewards::UncollectedRewardList rewards) override;

  IWildCardJourneysTutorialManager& _wildCardTutorial = Inject<IWildCardJourneysTutorialManager>();
};

// Shows wildcards that the player has just won.
class CollectablesWildCardsCollectionPopupHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override;

 private:
  IWildcardsModel& _wildcards = Inject<IWildcardsModel>();
  ICollectablesWildCardsRewardsModel& _rewards = Inject<ICollectablesWildCardsRewardsModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::collectables
