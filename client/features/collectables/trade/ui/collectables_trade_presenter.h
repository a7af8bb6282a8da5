/*
 * Declares the presenter of the trade screen, which joins the album it gets as its payload to the
 * view and to the models that trade, log and report errors. The payload has to arrive before
 * Initialize, which reads the album at once. Balance and cooldown are read from the album each
 * time they are needed, and the presenter keeps no copies of them.
 */
#pragma once

#include <memory>
#include <vector>

#include "base/task.h"
#include "client/features/collectables/cards/collectables_sub_state_presenter.h"
#include "client/features/collectables/trade/ui/collectables_trade_view.h"
#include "client/gui/views/payload.h"

namespace qs::app {
class IRestartManager;
class IUIStateModel;
}  // namespace qs::app
namespace qs::errors {
class IErrorReporter;
}
namespace qs::tutorials {
class ITutorialModel;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::collectables {

class Album;
class CollectablesAnalyticsModel;
class ICollectablesAlbumCardsModel;
class ICollectablesModel;

// Duplicate cards bring trade points. Here the player spends them on a box of new cards.
class CollectablesTradePresenter final : public CollectablesSubStatePresenter<CollectablesTradeView>,
                                         public views::IPayloadReceiver<std::shared_ptr<Album>> {
 public:
  void SetPayload(std::shared_ptr<Album> album) override { _album = std::move(album); }
  void Initialize() override;
  void Dispose() override;

 protected:
  void OnEnterFocus() override;
  void OnExitFocus() override;

 private:
  std::vector<CollectablesTradeOffer> CreateOffers() const;
  void SynchroniseView();
  void OpenTutorial();
  void OnTrade(const CollectablesTradeOffer& offer);
  // The offer is taken by value, because the coroutine goes on after OnTrade has returned, when a
  // reference might no longer point to a living offer.
  Task<> Trade(CollectablesTradeOffer offer);
  // -1 once that time has passed.
  std::int64_t SecondsUntilNextTrade() const;

  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  tutorials::ITutorialModel& _tutorials = Inject<tutorials::ITutorialModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  CollectablesAnalyticsModel& _analytics = Inject<CollectablesAnalyticsModel>();
  ICollectablesAlbumCardsModel& _albumCards = Inject<ICollectablesAlbumCardsModel>();
  ICollectablesModel& _collectables = Inject<ICollectablesModel>();

  std::shared_ptr<Album> _album;
  // Set by the first trade click. While it is true, further clicks start nothing, so a double tap
  // sends one request.
  bool _isTrading = false;
};

}  // namespace qs::collectables
