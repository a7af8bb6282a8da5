/*
 * Declares the popup for newly won wildcards. The view adds a close button to the general rewards
 * popup, and the presenter fills it and decides where the player goes next. The payload brings the
 * callback for closing, which CloseView removes when it runs, so the payload changes during the
 * popup's life.
 */
#pragma once

#include "client/features/collectables/wild_cards_congrats_payload.h"
#include "client/features/rewards/popups/uncollected_rewards_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::collectables {

class CollectablesPrestigeFacade;
class ICollectablesWildCardsRewardsModel;
class IOpenCollectablesCommand;
class IOpenCollectablesWildcardsCardsSelectionCommand;
class IWildCardJourneysTutorialManager;

class CollectablesWildCardsCongratsView final : public rewards::UncollectedRewardsView {
 public:
  Ref<Button> CloseButton{"_closeButton"};
};

// Shows the player his new wildcards, and leads him to his cards.
class CollectablesWildCardsCongratsPresenter final
    : public views::BaseClosablePresenter<CollectablesWildCardsCongratsView>,
      public views::PayloadKeeper<WildCardsCongratsPayload> {
 public:
  void Initialize() override;

 protected:
  // The close button and Leave both end here, so the rewards are cleared and the callback is run
  // whichever way the player takes.
  void CloseView() override;

 private:
  void OnCollectClicked(Vector3);
  void Leave();
  void OpenCollectables();

  CollectablesPrestigeFacade& _prestige = Inject<CollectablesPrestigeFacade>();
  ICollectablesWildCardsRewardsModel& _rewards = Inject<ICollectablesWildCardsRewardsModel>();
  IOpenCollectablesCommand& _openCollectables = Inject<IOpenCollectablesCommand>();
  IOpenCollectablesWildcardsCardsSelectionCommand& _openSelection =
      Inject<IOpenCollectablesWildcardsCardsSelectionCommand>();
  IWildCardJourneysTutorialManager& _tutorial = Inject<IWildCardJourneysTutorialManager>();

  // Set once in Initialize, so a tutorial step that begins later doesn't change what the click
  // does.
  bool _isTutorial = false;
};

}  // namespace qs::collectables
