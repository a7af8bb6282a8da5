/*
 * Works out which button fits the selected charm, and sends the request when the player clicks it.
 * A new selection, the view's ConfigureView event and a successful request all lead to
 * GetCharmActivation, whose answer the view shows. The start of a play locks the buttons, and its
 * end unlocks them.
 */
#include "client/features/charms/in_game/ui/charms_in_game_activation_presenter.h"

#include "base/scope_guard.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/utils/timing/time.h"
#include "client/features/charms/models/charms_model.h"
#include "client/features/charms/models/charms_selected_model.h"
#include "client/features/charms/models/wrapped_charm_boost.h"
#include "client/features/slots/unified_player.h"

namespace qs::charms {
namespace {

constexpr errors::CataloguedError kDeactivationError{"ERROR_CHARM_DEACTIVATE"};

}  // namespace

// The order matters: an owned charm that is active stays removable even in cooldown or without
// uses. One that isn't active needs at least one use, no cooldown and no running boost, so 0 uses
// give Impossible.
CharmActivation GetCharmActivation(const CharmData& charm, bool isActiveCharm, DateTime now) {
  if (!charm.IsOwned()) return CharmActivation::Impossible;
  if (isActiveCharm) return CharmActivation::Active;
  const bool isBusy = charm.IsCooldownState(now, false) || (charm.Boost() && charm.Boost()->IsRunning(now));
  return charm.CurrentUses() >= 1 && !isBusy ? CharmActivation::Possible : CharmActivation::Impossible;
}

void CharmsInGameActivationPresenter::Initialize() {
  View().ActivateCharmButtonEnabled->Clicked += {this, &CharmsInGameActivationPresenter::ActivateSelectedCharm};
  View().DeactivateCharmButton->Clicked += {this, &CharmsInGameActivationPresenter::DeactivateSelectedCharm};
  View().ConfigureView += {this, &CharmsInGameActivationPresenter::Refresh};
  // Also calls the handler at once, so the button fits before the first change.
  _selected.SelectedCharm().AddListenerAndCallIt({this, &CharmsInGameActivationPresenter::OnSelectionChanges});
  _player.PlayStarted += {this, &CharmsInGameActivationPresenter::OnPlayStarted};
  _player.PlayEnded += {this, &CharmsInGameActivationPresenter::OnPlayEnded};
}

void CharmsInGameActivationPresenter::OnSelectionChanges(std::shared_ptr<CharmData> charm) {
  // Without a selection, the buttons stay as they are.
  if (charm) View().ShowButton(GetCharmActivation(*charm, _charms.IsActive(*charm), _serverTime.Time().Now()));
}

void CharmsInGameActivationPresenter::Refresh() { OnSelectionChanges(_selected.SelectedCharm().Value()); }

Task<> CharmsInGameActivationPresenter::ChangeSocket(bool isActivation) {
  // Comes before the checks, so the buttons are locked even if no request follows.
  View().PrepareToClose();
  const auto charm = _selected.SelectedCharm().Value();
  if (!charm || !charm->IsOwned() || _isRequestPending) co_return;
  // Taken before the wait, so the code after it can tell whether the view was closed meanwhile.
  const CancellationToken closed = Token();
  _isRequestPending = true;
  // Clears the flag on every way out, including errors. If it stayed set, later clicks would end
  // at the check above.
  const ScopeGuard done([this] { _isRequestPending = false; });
  try {
    co_await (isActivation ? _charms.SetActiveCharm(charm->Id()) : _charms.RemoveActiveCharm(charm->Id()));
  } catch (...) {
    if (closed.IsCancelled()) co_return;
    const auto& error = isActivation ? errors::CharmsError::ActivationError : kDeactivationError;
    _errors.Report(error().CloneWithException(std::current_exception()));
    co_return;
  }
  // The view ignores this while it is closing, so it has an effect only if the panel was opened
  // again before the answer came.
  if (!closed.IsCancelled()) Refresh();
}

}  // namespace qs::charms
