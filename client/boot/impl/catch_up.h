#pragma once

#include <cstdint>
#include <memory>
#include <set>
#include <string_view>
#include <vector>

#include "api/runtime/http_request.h"
#include "base/cancellation.h"
#include "base/container.h"
#include "base/task.h"
#include "client/core/app/catch_up.h"
#include "client/core/wiring/model.h"
#include "client/features/wallet/wallets_model.h"

namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::network {
class IDataRouterService;
class IMeridialService;
class IMissedResponses;
namespace push {
class IVantorWebsocketService;
}
}  // namespace qs::network
namespace qs::payments {
struct PaidPurchaseMessage;
}
namespace qs::slots {
class IUnifiedPlayer;
}
namespace qs::store {
class IStoreModel;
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
  void Fetch(std::string_view route) override;
  void FetchItems() override;
  void ShowBalances() override;

  // The step of the player and of the items that are allocated to him.
  Task<> FetchPlayer();

 private:
  void OnResponseMissed(const api::HttpRequest& request, bool isAwaited);
  void OnPushChannelOpened();
  void FetchWhenPossible(std::string_view route);
  Task<> FetchWhileDue(std::string_view route);
  bool MayFetch(std::string_view route) const;
  bool TakeTurn();
  void OnUnfinishedPurchasesChanged(bool areThereAny);
  void OnServerBalanceChanged(wallet::CurrencyType currency, std::int64_t balance);
  void OnPurchaseFinished(const std::shared_ptr<const payments::PaidPurchaseMessage>& purchase);
  void WithholdPurchase();
  void OnPopupsClosed();
  void ShowBalancesLater();
  Task<> ShowBalancesWhenPossible();
  bool MayCountersChange() const;
  bool IsRoundRunning() const;
  bool DoesPopupShowBalances() const;

  Container& _container = Inject<Container>();
  network::IDataRouterService& _router = Inject<network::IDataRouterService>();
  network::IMeridialService& _meridial = Inject<network::IMeridialService>();
  network::IMissedResponses& _responses = Inject<network::IMissedResponses>();
  network::push::IVantorWebsocketService& _pushChannel = Inject<network::push::IVantorWebsocketService>();
  IApplicationModel& _application = Inject<IApplicationModel>();
  ICatalogReloadManager& _catalogReloads = Inject<ICatalogReloadManager>();
  IUIStateModel& _uiState = Inject<IUIStateModel>();
  slots::IUnifiedPlayer& _slotPlayer = Inject<slots::IUnifiedPlayer>();
  store::IStoreModel& _store = Inject<store::IStoreModel>();
  effects::ICollectionAnimationModel& _flights = Inject<effects::ICollectionAnimationModel>();
  views::IQuellstarViewManager& _views = Inject<views::IQuellstarViewManager>();
  views::IViewManager& _layers = Inject<views::IViewManager>();
  wallet::IRefreshWalletCommand& _refreshWallet = Inject<wallet::IRefreshWalletCommand>();
  wallet::IWalletsModel& _wallets = Inject<wallet::IWalletsModel>();

  std::set<std::string_view> _dueRoutes;
  std::set<std::string_view> _activeRoutes;  // those that FetchWhileDue looks after
  std::int64_t _lastTurn = 0;                // the frame
  bool _hasMissedBalances = false;
  bool _areBalancesDue = false;
  bool _isReceiptMissed = false;                   // the response to a receipt, and no balances fetched since then
  bool _isPurchaseFetched = false;                 // while the balances are fetched for that reason
  wallet::IWalletsModel::Balances _balances;       // the backend's
  wallet::IWalletsModel::Balances _credited;       // the part of them that was bought and may be unfinished
  std::vector<std::shared_ptr<void>> _unfinished;  // withholds it until the player has finished his purchase
  std::int64_t _nextPopupFrame = -1;               // at its end, the next popup of a chain opens
  CancellationSource _run;                         // until the next soft restart
};

}  // namespace qs::app
