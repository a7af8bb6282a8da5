#include "client/boot/impl/catch_up.h"

#include <algorithm>
#include <utility>

#include "client/core/app/application_model.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/network/meridial_service.h"
#include "client/core/network/missed_responses.h"
#include "client/core/network/push/vantor_websocket_service.h"
#include "client/core/wiring/catch_up_step.h"
#include "client/features/slots/unified_player.h"
#include "client/features/wallet/refresh_wallet_command.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "engine/waits.h"

namespace qs::app {

using views::ViewDefinitions;
using views::ViewLayerNames;

namespace {

// The pause before a fetch. It doubles as long as fetches fail.
const TimeSpan kShortestPause = TimeSpan::FromSeconds(1);
const TimeSpan kLongestPause = TimeSpan::FromSeconds(300);

// As a coroutine, a step that throws at once does not stop the others.
Task<> Run(const CatchUpStep::Step& step, Container& container) { co_await step.Work(container, {}); }

}  // namespace

void CatchUp::Initialize() {
  _responses.ResponseMissed += {this, &CatchUp::OnResponseMissed};
  _pushChannel.Reconnected += {this, &CatchUp::OnPushChannelReopened};
}

void CatchUp::Reset() {
  std::exchange(_run, {}).Cancel();
  _dueRoutes.clear();
  _isFetching = false;
  _areBalancesDue = false;
}

// A fetch that fails is repeated. Any other request may have acted, and everything can depend on what it did.
void CatchUp::OnResponseMissed(const api::IHttpRequest& request, bool isAwaited) {
  const auto step = std::ranges::find(CatchUpStep::All(), request.RelativeUrl, &CatchUpStep::Step::Route);
  if (step != CatchUpStep::All().end()) {
    if (isAwaited) Fetch(step->Route);
  } else if (request.Method != api::HttpMethod::Get) {
    FetchEverything();
  }
}

// While the client loads, it fetches everything after this.
void CatchUp::OnPushChannelReopened() {
  if (_application.IsAppInitialized()) FetchEverything();
}

void CatchUp::FetchEverything() {
  for (const auto& each : CatchUpStep::All()) Fetch(each.Route);
}

void CatchUp::Fetch(std::string_view route) {
  _dueRoutes.insert(route);
  if (!std::exchange(_isFetching, true)) Spawn(FetchWhatIsDue());
}

// A step does not tell whether it failed: its request does, and makes the step due again.
Task<> CatchUp::FetchWhatIsDue() {
  const CancellationToken run = _run.Token();
  co_await Delay(kShortestPause, run);  // other causes may follow, and the network may need a moment
  for (TimeSpan pause = kShortestPause; !_dueRoutes.empty(); pause = std::min(pause + pause, kLongestPause)) {
    co_await WaitUntil([this] { return _application.IsAppInitialized() && !IsRoundRunning(); }, run);
    const auto due = std::exchange(_dueRoutes, {});
    for (const auto& each : CatchUpStep::All()) {
      if (due.contains(each.Route)) Run(each, _container).Ignore();
    }
    co_await Delay(pause, run);
  }
  _isFetching = false;
}

Task<> CatchUp::FetchPlayer() {
  co_await _meridial.GameUpdateCall({.User = true, .AllocatedItems = true});
  ShowBalances();
}

void CatchUp::ShowBalances() {
  if (MayCountersChange()) {
    _refreshWallet.Execute();
  } else if (!std::exchange(_areBalancesDue, true)) {
    Spawn(ShowBalancesLater());
  }
}

Task<> CatchUp::ShowBalancesLater() {
  co_await WaitUntil([this] { return MayCountersChange(); }, _run.Token());
  _areBalancesDue = false;
  _refreshWallet.Execute();
}

bool CatchUp::MayCountersChange() const { return !IsRoundRunning() && !DoesPopupShowBalances(); }

// During a round, the game decides when its win is counted.
bool CatchUp::IsRoundRunning() const { return _slotPlayer.IsPlaying() || _uiState.GetActiveStatus(UIState::Spinning); }

// Such a popup decides for itself when the displayed balances update.
bool CatchUp::DoesPopupShowBalances() const {
  if (_views.HasViewOnLayer(ViewLayerNames::PopupsUpper)) return true;
  return _views.HasViewOnLayer(ViewLayerNames::Popups) &&
         !_views.IsViewOpen(*ViewDefinitions::UncollectedPersistenceRewards);
}

}  // namespace qs::app
