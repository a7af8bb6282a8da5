#include "client/boot/impl/catch_up.h"

#include <algorithm>
#include <utility>

#include "client/core/app/application_model.h"
#include "client/core/app/catalog_reload_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/network/acting_requests.h"
#include "client/core/network/meridial_service.h"
#include "client/core/network/missed_responses.h"
#include "client/core/network/push/vantor_websocket_service.h"
#include "client/core/wiring/catch_up_step.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/slots/unified_player.h"
#include "client/features/wallet/refresh_wallet_command.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/views/view_manager.h"
#include "engine/engine.h"
#include "engine/waits.h"

namespace qs::app {

using views::ViewDefinitions;
using views::ViewLayerNames;

namespace {

constexpr std::string_view kPlayerRoute = "/game_updates";
constexpr std::string_view kStampsRoute = "/stashes/status";

// The pause between two fetches of a route. It doubles as long as they fail.
const TimeSpan kShortestPause = TimeSpan::FromSeconds(1);
const TimeSpan kLongestPause = TimeSpan::FromSeconds(60);

// As a coroutine, a step that throws at once does not stop the others.
Task<> Run(const CatchUpStep::Step& step, Container& container) { co_await step.Work(container, {}); }

}  // namespace

void CatchUp::Initialize() {
  _responses.ResponseMissed += {this, &CatchUp::OnResponseMissed};
  _pushChannel.Connected += {this, &CatchUp::OnPushChannelOpened};
  _pushChannel.Reconnected += {this, &CatchUp::FetchEverything};
  // Another popup may have replaced one before the player could collect what it gives.
  for (const char* each : {ViewLayerNames::Popups, ViewLayerNames::PopupsUpper}) {
    _layers.GetLayer(each).AllViewsRemoved += {this, &CatchUp::OnPopupsClosed};
  }
}

void CatchUp::Reset() {
  std::exchange(_run, {}).Cancel();
  _dueRoutes.clear();
  _activeRoutes.clear();
  _hasMissedBalances = false;
  _areBalancesDue = false;
}

// A fetch that fails is repeated. Any other request may have acted, and everything can depend on what it did.
void CatchUp::OnResponseMissed(const api::HttpRequest& request, bool isAwaited) {
  const auto step = std::ranges::find(CatchUpStep::All(), request.RelativeUrl, &CatchUpStep::Step::Route);
  if (step != CatchUpStep::All().end()) {
    if (isAwaited) Fetch(step->Route);
  } else if (network::MayAct(request)) {
    FetchEverything();
  }
}

// The channel usually opens right after the init response. If that took until after the loading, events were missed.
void CatchUp::OnPushChannelOpened() {
  if (_application.IsAppInitialized()) FetchEverything();
}

void CatchUp::FetchEverything() {
  for (const auto& each : CatchUpStep::All()) Fetch(each.Route);
}

void CatchUp::Fetch(std::string_view route) {
  if (route == kPlayerRoute) _hasMissedBalances = true;
  FetchWhenPossible(route);
}

void CatchUp::FetchItems() { FetchWhenPossible(kPlayerRoute); }

void CatchUp::FetchWhenPossible(std::string_view route) {
  _dueRoutes.insert(route);
  if (_activeRoutes.insert(route).second) Spawn(FetchWhileDue(route));
}

// A step does not tell whether it failed: its request does, and makes the step due again.
Task<> CatchUp::FetchWhileDue(std::string_view route) {
  const CancellationToken run = _run.Token();
  co_await Delay(kShortestPause, run);  // other causes may follow, and the network may need a moment
  for (TimeSpan pause = kShortestPause; _dueRoutes.contains(route); pause = std::min(pause + pause, kLongestPause)) {
    co_await WaitUntil([&] { return _application.IsAppInitialized() && MayFetch(route) && TakeTurn(); }, run);
    _dueRoutes.erase(route);
    for (const auto& each : CatchUpStep::All()) {
      if (each.Route == route) Run(each, _container).Ignore();
    }
    co_await Delay(pause, run);
    co_await WaitUntil([this, route] { return !_responses.IsPending(route); }, run);
  }
  _activeRoutes.erase(route);
}

// Auto spin can go on for long. Its pauses between two rounds are too short for the balances. A running purchase counts
// its stamp itself.
bool CatchUp::MayFetch(std::string_view route) const {
  if (route == kStampsRoute && _catalogReloads.IsCatalogReloadBlocked()) return false;
  const bool isPausing = _slotPlayer.IsAutoPlaying() && !_uiState.GetActiveStatus(UIState::Spinning);
  return !IsRoundRunning() || (isPausing && route != kPlayerRoute);
}

// One route fetches in each frame: all of them at once would make it too long.
bool CatchUp::TakeTurn() {
  const std::int64_t frame = Engine::Current().Time().Frame;
  return std::exchange(_lastTurn, frame) != frame;
}

Task<> CatchUp::FetchPlayer() {
  const bool hasMissedBalances = std::exchange(_hasMissedBalances, false);
  co_await _meridial.GameUpdateCall({.User = hasMissedBalances, .AllocatedItems = true});
  if (hasMissedBalances) _refreshWallet.Execute();  // an open popup may ask for what has just been paid
}

void CatchUp::OnPopupsClosed() {
  _nextPopupFrame = Engine::Current().Time().Frame + 1;
  ShowBalancesLater();
}

void CatchUp::ShowBalances() { MayCountersChange() ? _refreshWallet.Execute() : ShowBalancesLater(); }

void CatchUp::ShowBalancesLater() {
  if (!std::exchange(_areBalancesDue, true)) Spawn(ShowBalancesWhenPossible());
}

Task<> CatchUp::ShowBalancesWhenPossible() {
  co_await WaitUntil([this] { return MayCountersChange(); }, _run.Token());
  _areBalancesDue = false;
  _refreshWallet.Execute();
}

bool CatchUp::MayCountersChange() const {
  return !IsRoundRunning() && !DoesPopupShowBalances() && !_flights.HasActiveCollectionAnimation();
}

// During a round, the game decides when its win is counted.
bool CatchUp::IsRoundRunning() const { return _slotPlayer.IsPlaying() || _uiState.GetActiveStatus(UIState::Spinning); }

// Such a popup decides for itself when the displayed balances update.
bool CatchUp::DoesPopupShowBalances() const {
  // The next one of a chain opens at the end of the next frame, or once the screen has rotated for it.
  if (Engine::Current().Time().Frame <= _nextPopupFrame) return true;
  if (_uiState.GetActiveStatus(UIState::ChangeOrientationPrompt)) return true;
  if (_views.HasViewOnLayer(ViewLayerNames::PopupsUpper)) return true;
  return _views.HasViewOnLayer(ViewLayerNames::Popups) &&
         !_views.IsViewOpen(*ViewDefinitions::UncollectedPersistenceRewards);
}

}  // namespace qs::app
