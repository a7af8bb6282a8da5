/*
 * Declares the presenter of the wildcard selection. SetPayload has to come before Initialize,
 * which reads the payload to choose between showing the model's wildcards and starting Refresh.
 * Refresh runs as its own task and checks for a closed screen when the fetch ends.
 */
#pragma once

#include "client/features/collectables/wildcards/impl/open_collectables_wildcards_cards_selection_command.h"
#include "client/features/collectables/wildcards/ui/collectables_wildcards_cards_selection_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::app {
class IRestartManager;
}
namespace qs::errors {
class IErrorReporter;
}

namespace qs::collectables {

class CollectablesWildcardsAnalyticsModel;
class ICollectablesModel;
class ICollectablesWildCardsRewardsModel;
class IWildcardsModel;

// The player chooses one of his wildcards, and then the card for it.
class CollectablesWildcardsCardsSelectionPresenter final
    : public views::BaseClosablePresenter<CollectablesWildcardsCardsSelectionView>,
      public views::IPayloadReceiver<CollectablesCardSelectionPayload> {
 public:
  void SetPayload(CollectablesCardSelectionPayload payload) override { _payload = payload; }
  void Initialize() override;

 private:
  Task<> Refresh();
  // Gets the number from WildcardSelected, which the view raises once the opening of the card has
  // ended.
  void OpenWildcardsHome(std::int64_t boxId);

  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  CollectablesWildcardsAnalyticsModel& _analytics = Inject<CollectablesWildcardsAnalyticsModel>();
  ICollectablesModel& _collectables = Inject<ICollectablesModel>();
  ICollectablesWildCardsRewardsModel& _rewards = Inject<ICollectablesWildCardsRewardsModel>();
  IWildcardsModel& _wildcards = Inject<IWildcardsModel>();

  // The default asks for no fetch, so the screen then shows what the model has.
  CollectablesCardSelectionPayload _payload;
};

}  // namespace qs::collectables
