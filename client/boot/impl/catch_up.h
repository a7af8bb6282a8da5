/*
 * Makes up for missed responses by fetching routes again, and updates the displayed balances when
 * rounds, popups and flying animations allow it. A requested route becomes due, and one coroutine
 * for that route fetches until it is no longer due. Balances take a second path, with a flag and a
 * single waiting coroutine. Initialize connects the events that start both paths, and Reset
 * cancels the waiting and clears what is due.
 */
#pragma once

#include <cstdint>
#include <set>
#include <string_view>

#include "api/runtime/http_request.h"
#include "base/cancellation.h"
#include "base/container.h"
#include "base/task.h"
#include "client/core/app/catch_up.h"
#include "client/core/wiring/model.h"

namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::network {
class IMeridialService;
class IMissedResponses;
namespace push {
class IVantorWebsocketService;
}
}  // namespace qs::network
namespace qs::slots {
class IUnifiedPlayer;
}
namespace qs::views {
class IQuellstarViewManager;
class IViewManager;
}  // namespace qs::views
namespace qs::wallet {
class IRefreshWalletCommand;
}

namespace qs::app {

class IApplicationModel;
class ICatalogReloadManager;
class IUIStateModel;

class CatchUp final : public Model, public ICatchUp {
 public:
  void Initialize() override;
  void Reset() override;  // the restart fetches everything itself

  void FetchEverything() override;
  // The sets keep the view and not a copy, so the text of the route must outlive the fetching.
  void Fetch(std::string_view route) override;
  // Does not mark the balances as missed, so the player's step asks for the allocated items alone
  // unless an earlier miss is still noted.
  void FetchItems() override;
  void ShowBalances() override;

  // The step of the player and of the items that are allocated to him.
  Task<> FetchPlayer();

 private:
  void OnResponseMissed(const api::HttpRequest& request, bool isAwaited);
  void OnPushChannelOpened();
  void FetchWhenPossible(std::string_view route);
  // Waits 1 second before the first fetch. If the route keeps becoming due, the pauses after the
  // fetches are 1, 2, 4, 8, 16, 32 and then 60 seconds, each followed by a wait for a pending
  // response.
  Task<> FetchWhileDue(std::string_view route);
  bool MayFetch(std::string_view route) const;
  // Changes _lastTurn, so it must be the last condition tested. A route that may not fetch yet
  // would otherwise use up the frame for the others.
  bool TakeTurn();
  void OnPopupsClosed();
  void ShowBalancesLater();
  Task<> ShowBalancesWhenPossible();
  bool MayCountersChange() const;
  bool IsRoundRunning() const;
  bool DoesPopupShowBalances() const;

  Container& _container = Inject<Container>();
  network::IMeridialService& _meridial = Inject<network::IMeridialService>();
  network::IMissedResponses& _responses = Inject<network::IMissedResponses>();
  network::push::IVantorWebsocketService& _pushChannel = Inject<network::push::IVantorWebsocketService>();
  IApplicationModel& _application = Inject<IApplicationModel>();
  ICatalogReloadManager& _catalogReloads = Inject<ICatalogReloadManager>();
  IUIStateModel& _uiState = Inject<IUIStateModel>();
  slots::IUnifiedPlayer& _slotPlayer = Inject<slots::IUnifiedPlayer>();
  effects::ICollectionAnimationModel& _flights = Inject<effects::ICollectionAnimationModel>();
  views::IQuellstarViewManager& _views = Inject<views::IQuellstarViewManager>();
  views::IViewManager& _layers = Inject<views::IViewManager>();
  wallet::IRefreshWalletCommand& _refreshWallet = Inject<wallet::IRefreshWalletCommand>();

  std::set<std::string_view> _dueRoutes;
  std::set<std::string_view> _activeRoutes;  // those that FetchWhileDue looks after
  std::int64_t _lastTurn = 0;                // the frame
  // FetchPlayer clears it before its request, so a miss during the request is noted for the next
  // fetch.
  bool _hasMissedBalances = false;
  // True while ShowBalancesWhenPossible waits, which keeps a second wait from starting.
  bool _areBalancesDue = false;
  // If the popups close in frame 100, this is 101 and the balances wait at least until frame 102.
  // The initial -1 holds nothing back.
  std::int64_t _nextPopupFrame = -1;  // at its end, the next popup of a chain opens
  CancellationSource _run;            // until the next soft restart
};

}  // namespace qs::app
