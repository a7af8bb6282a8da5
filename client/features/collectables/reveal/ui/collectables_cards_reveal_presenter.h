/*
 * Joins the reveal table to the models for boxes, cards and upgrades, which it gets by injection.
 * Boxes are opened in coroutines, so further taps can arrive while a request is still running, and
 * the counters and flags at the end carry that state from one call to the next. Each new table is
 * filled from the number of boxes left at that moment.
 */
#pragma once

#include <exception>
#include <memory>

#include "client/features/collectables/cards/collectables_sub_state_presenter.h"
#include "client/features/collectables/handlers/collectables_item_level_upgrade_handler.h"
#include "client/features/collectables/reveal/ui/collectables_cards_reveal_view.h"

namespace qs::app {
class IRestartManager;
}
namespace qs::errors {
class IErrorReporter;
}

namespace qs::collectables {

class Album;
class BoxTierCount;
class CollectablesAnalyticsModel;
class CollectablesCardRevealModel;
class ICollectablesAlbumCardsModel;
class ICollectablesAlbumUpgradeModel;
class ICollectablesModel;

// Opens a box for each card that the player taps, or all boxes at once.
class CollectablesCardsRevealPresenter final : public CollectablesSubStatePresenter<CollectablesCardsRevealView> {
 public:
  void Initialize() override;

 private:
  std::vector<std::shared_ptr<BoxTierCount>> BoxesLeft() const;
  int CountBoxesLeft() const;

  void OnCardClicked();
  void OnCardRevealed(bool areAllRevealed);
  // The view raises this event after the old cards have left the table, so the boxes are counted
  // afresh here and not taken from an earlier count.
  void OnNewCardSetStarted() { View().FillCardsList(CountBoxesLeft()); }
  void OnRevealAllClicked();

  // One request at a time, in the order of the taps.
  void OpenBoxes();
  Task<> OpenBoxesInTurn();
  // The token is taken by value, so the coroutine keeps its own copy across each wait.
  Task<> OpenTappedBoxes(CancellationToken closed);
  Task<> OpenAllBoxes(CancellationToken closed);

  void ShowSummary();
  void Leave();

  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  CollectablesAnalyticsModel& _analytics = Inject<CollectablesAnalyticsModel>();
  CollectablesCardRevealModel& _revealed = Inject<CollectablesCardRevealModel>();
  ICollectablesAlbumCardsModel& _cards = Inject<ICollectablesAlbumCardsModel>();
  ICollectablesAlbumUpgradeModel& _upgrades = Inject<ICollectablesAlbumUpgradeModel>();
  ICollectablesModel& _collectables = Inject<ICollectablesModel>();

  const std::shared_ptr<CollectablesItemLevelUpgradeHandler> _upgradeCheck =
      Make<CollectablesItemLevelUpgradeHandler>(nullptr);

  std::shared_ptr<Album> _album;  // null without a season
  int _initialBoxes = 0;
  int _tappedCards = 0;
  int _waitingTaps = 0;  // whose boxes are not open yet
  bool _isOpening = false;
  bool _opensAll = false;
};

}  // namespace qs::collectables
