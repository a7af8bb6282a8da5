/*
 * Connects the charm in the socket with the icon view in a game. Initialize hides the icon or
 * subscribes to the charm, the socket, the bet, the player and the tutorial, and then brings the
 * view up to date. The handlers turn these events into changes of _data, which is shared with the
 * view and is null while no charm charges here. Status changes wait in _delayedCharmStatus while
 * the popup about the full charge is open, and a tutorial that comes during play waits in
 * _isTutorialDue.
 */
#include "client/features/charms/in_game/ui/charm_game_icon_presenter.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "client/core/app/ui_state_model.h"
#include "client/features/charms/assets/charm_character_asset.h"
#include "client/features/charms/assets/charms_characters_download_manager.h"
#include "client/features/charms/in_game/impl/charm_charging_complete_view_model.h"
#include "client/features/charms/models/charm_socket_model.h"
#include "client/features/charms/models/charms_boost_model.h"
#include "client/features/charms/models/charms_model.h"
#include "client/features/charms/trade/charm_boost_rewards_service.h"
#include "client/features/charms/tutorial/charms_journeys_tutorial_manager.h"
#include "client/features/slots/current_game_session.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/player/game_balance_provider.h"
#include "client/features/slots/unified_player.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::charms {
namespace {

using tutorials::TutorialEvent;

const std::vector<TutorialEvent> kTutorialsToStart = {TutorialEvent::CharmsSlotInteraction,
                                                      TutorialEvent::CharmsBoostInMachine};

}  // namespace

void CharmGameIconPresenter::Initialize() {
  const bool isShown = _charms.IsFeatureEnabled() && !_charms.GetCharmsForGame(_session.GameId()).empty() &&
                       !_charms.IsAnyTutorialActive();
  View().Owner().SetActive(isShown);
  // Returning before Subscribe keeps a hidden icon from changing the bet, loading a figure or
  // starting a tutorial.
  if (!isShown) return;
  Subscribe();
  // Runs while _data is still null, so a bet change that it causes is ignored by
  // OnTotalBetChanged. The next call then builds the data from scratch.
  SetMinimumBetForActiveCharm();
  OnActiveCharmUpdated();
  // Comes after OnActiveCharmUpdated because the view creates the boost's platform effect only if
  // it has the data already, and it learns the status only from here.
  UpdateCharmStatus(_socket.CharmStatus());
  StartTutorial();
}

void CharmGameIconPresenter::Subscribe() {
  _charms.ActiveCharmUpdated += {this, &CharmGameIconPresenter::OnActiveCharmUpdated};
  _socket.ChargeProgressChanged += {this, &CharmGameIconPresenter::OnChargeProgressChanged};
  _socket.CharmStatusChanged += {this, &CharmGameIconPresenter::OnCharmStatusChanged};
  _boosts.OnBoostExpired += {this, &CharmGameIconPresenter::OnBoostExpired};
  if (const auto bets = _player.BetConfiguration()) {
    bets->TotalBetChanged += {this, &CharmGameIconPresenter::OnTotalBetChanged};
  }
  _player.PlayStarted += {this, &CharmGameIconPresenter::OnPlayStarted};
  _player.PlayEnded += {this, &CharmGameIconPresenter::OnPlayEnded};
  _player.SpinEnded += {this, &CharmGameIconPresenter::OnSpinEnded};
  _uiState.State().OnChange += {this, &CharmGameIconPresenter::OnUiStateChanged};
  _tutorial.StepFinished += {this, &CharmGameIconPresenter::StartTutorial};
  _rewards.CharmBoostRewardsReceived += {this, &CharmGameIconPresenter::OnBoostRewardsReceived};
  _popup.OnCharmChargingCompleteViewClosed += {this, &CharmGameIconPresenter::OnChargingCompleteViewClosed};
}

std::shared_ptr<CharmData> CharmGameIconPresenter::GetCharm() const {
  return _charms.GetActiveCharmForGame(_session.GameId());
}

bool CharmGameIconPresenter::IsTutorialActive() const {
  return std::ranges::any_of(kTutorialsToStart, [this](auto each) { return _tutorial.IsTutorialStepActive(each); });
}

// The crash game's player still says so when PlayEnded is raised.
bool CharmGameIconPresenter::IsPlaying() const { return _uiState.GetActiveStatus(app::UIState::IsPlaying); }

// The tutorial also lowers the bet, so that the player's coins last until the charm is charged. If the charms' art
// comes late, the player may be spinning already, and keeps the bet that he has chosen.
void CharmGameIconPresenter::SetMinimumBetForActiveCharm() {
  const auto charm = GetCharm();
  const auto bets = _player.BetConfiguration();
  if (!charm || !bets || IsPlaying()) return;
  const std::int64_t minimum = charm->GetMinimumBetRequiredToCharge();
  const std::int64_t bet = bets->FindClosestBetGreaterOrEqual(minimum);
  if (bet < minimum || bet > _balance.Balance().Value()) return;  // the player has no bet that charges the charm
  // With a minimum of 500 and a found bet of 500, a bet of 200 rises to 500 and a bet of 2000
  // stays. During the tutorial the 2000 becomes 500 too.
  if (bets->TotalBet() < minimum || IsTutorialActive()) _player.SetBet(bet);
}

void CharmGameIconPresenter::OnActiveCharmUpdated() {
  const auto charm = GetCharm();
  // The other handlers take null to mean that no charm charges here, so an old charm's data must
  // not survive this call.
  _data = nullptr;
  if (charm) {
    _data = std::make_shared<CharmInGameCharacterData>();
    _data->ChargingProgress = _socket.ChargeProgress();
    _data->CharmSkill = charm->ShortSkillText();
    _data->MinBetRequired = charm->GetMinimumBetRequiredToCharge();
    _data->CharmType = charm->Type();
    // A new charm starts from its introduction, and the socket's current status may replace that
    // at once.
    _data->CharacterState = StateAfterStatus(CharmInGameCharacterState::StartingInfo, _socket.CharmStatus());
  }
  View().UpdateCharmInGameCharacterData(_data);
  UpdateButtons();
  // The view already has the data at this point, which it needs to choose the animation when the
  // figure spawns.
  if (charm) {
    LoadCharmCharacter();
  } else {
    DeleteLoadedCharmCharacter();
  }
}

// At most one of the two buttons reacts, depending on whether there is a charm, and neither does
// during play.
void CharmGameIconPresenter::UpdateButtons() {
  View().EmptySocketButton->Interactable = !_data && !IsPlaying();
  View().CharmButton->Interactable = _data && !IsPlaying();
}

// The player may have chosen the bet before he activated the charm, or while it was busy with its boost.
void CharmGameIconPresenter::OnPlayStarted() {
  UpdateButtons();
  const auto bets = _player.BetConfiguration();
  const auto status = _socket.CharmStatus();
  const bool isBusy = status == CharmStatusType::InBoostActive || status == CharmStatusType::InCooldown;
  if (!_data || !bets || isBusy || _data->CharacterState == CharmInGameCharacterState::MinimumBetLocked) return;
  // With a minimum of 500, a round at 200 shows the locked state. The check above skips this if
  // that state is shown already.
  if (bets->TotalBet() < _data->MinBetRequired) Show(CharmInGameCharacterState::MinimumBetLocked);
}

void CharmGameIconPresenter::OnPlayEnded() {
  UpdateButtons();
  // Makes up for a start that StartTutorial had to put off because the player was still playing.
  if (_isTutorialDue) StartTutorial();
}

void CharmGameIconPresenter::LoadCharmCharacter() {
  const std::string& assetId = _charms.ActiveCharm()->AssetId();
  // The id is set before loading begins, so repeated updates of the same charm neither restart a
  // running load nor replace a finished figure.
  if (_loadedCharmId == assetId) return;
  DeleteLoadedCharmCharacter();
  _loadedCharmId = assetId;
  Spawn(LoadCharmCharacter(assetId));
}

// After a failure, the next update of the charm tries again.
Task<> CharmGameIconPresenter::LoadCharmCharacter(std::string assetId) {
  // Taken before the wait, because the presenter may be gone when the coroutine resumes, and its
  // members must not be touched then.
  const CancellationToken closed = Token();
  const auto loading = _characters.LoadCharacter(assetId, CharmsCharactersDownloadManager::CharmGameIcon);
  // The view gets the same task that is awaited below: it spawns the figure, while this coroutine
  // deals with a failure.
  View().ShowCharmCharacter(loading);
  try {
    co_await loading;
  } catch (...) {
    // The token is tested first, since _loadedCharmId is a member. If the id differs, another
    // charm is loading by now, and the loading panel belongs to it.
    if (closed.IsCancelled() || _loadedCharmId != assetId) co_return;
    // Otherwise LoadCharmCharacter would take the failed figure for a loaded one and return early.
    _loadedCharmId.clear();
    View().LoadingPanel->SetActive(false);
  }
}

void CharmGameIconPresenter::DeleteLoadedCharmCharacter() {
  // Unloads only if a figure was requested, but the view is reset in either case, so the plain
  // icon comes back.
  if (!std::exchange(_loadedCharmId, "").empty()) _characters.UnloadAllCharmsCharacters();
  View().DeleteCharmCharacter();
}

void CharmGameIconPresenter::OnChargeProgressChanged(float progress) {
  if (!_data) return;
  // The old value is needed to notice the step to a full charge: 0.9 to 1 opens the popup, 1 to 1
  // does not.
  const float before = std::exchange(_data->ChargingProgress, progress);
  Show(StateAfterCharge(_data->CharacterState, before, progress));
  // During the boost, each new catalogue tells of the full charge again.
  if (before < 1 && progress >= 1) _viewManager.OpenView(views::ViewDefinitions::CharmChargingCompletePopup);
}

void CharmGameIconPresenter::OnTotalBetChanged() {
  const auto bets = _player.BetConfiguration();
  // A charged charm no longer depends on the bet, so a new bet must not change its state.
  if (!_data || !bets || _data->CharacterState == CharmInGameCharacterState::Charged) return;
  Show(StateAfterBet(_data->CharacterState, bets->TotalBet(), _data->MinBetRequired));
}

// The caller must have checked that _data is not null. The view shares the object, but redraws the
// bar and the tooltip only when told to.
void CharmGameIconPresenter::Show(CharmInGameCharacterState state) {
  _data->CharacterState = state;
  View().UpdateCharmInGameCharacterData(_data);
}

void CharmGameIconPresenter::OnCharmStatusChanged(CharmStatusType status) {
  if (!_popup.IsViewOpen()) return UpdateCharmStatus(status);
  View().ToolTips->SetTooltipsBlocked(true);
  // Keeps the latest status alone. If two changes arrive while the popup is open, the first is
  // dropped.
  _delayedCharmStatus = status;
}

void CharmGameIconPresenter::OnChargingCompleteViewClosed() {
  View().ToolTips->SetTooltipsBlocked(false);
  // The exchange empties the delayed status, so a later closing doesn't apply it again.
  if (const auto status = std::exchange(_delayedCharmStatus, std::nullopt)) UpdateCharmStatus(*status);
}

void CharmGameIconPresenter::UpdateCharmStatus(CharmStatusType status) {
  // Must come before the call to the view, which reads the state from the shared data to choose
  // the animation.
  if (_data) _data->CharacterState = StateAfterStatus(_data->CharacterState, status);
  View().SetCharmCurrentStatus(status);
}

void CharmGameIconPresenter::OnBoostExpired() {
  if (_data) _data->ChargingProgress = 0;
  // Set directly, because this path doesn't hand the data to the view again.
  View().ChargeBar->SetProgress(0);
  View().ToolTips->ResetTooltipInitialStatus();
}

// The backend may tell of a round's rewards when the round is already over.
void CharmGameIconPresenter::OnBoostRewardsReceived(const CharmBoostRewardList&) {
  _boostRewardWon = true;
  if (!_uiState.GetActiveStatus(app::UIState::Spinning)) CelebrateBoostReward();
}

void CharmGameIconPresenter::CelebrateBoostReward() {
  // Clearing the flag here gives one animation per round, even if several lists of rewards arrived
  // during the spin.
  if (std::exchange(_boostRewardWon, false)) View().ShowBoostRewardReceivedAnimation();
}

// The player has to tap the charm, and can do nothing else. That is impossible during a round, or when a charm without
// uses has left the socket after its boost.
void CharmGameIconPresenter::StartTutorial() {
  // Autoplay counts as playing too, because the next round would take the tap away between two
  // spins.
  _isTutorialDue = IsPlaying() || _player.IsAutoPlaying();
  const auto charm = GetCharm();
  const bool canTap = !_isTutorialDue && charm && charm->CurrentUses() > 0;
  const bool hasStarted = canTap && _tutorial.TryStartTutorial(kTutorialsToStart);
  // This also runs when a step finishes. If no tutorial starts then, the figure returns to its
  // usual layer and the panel is no longer held open.
  View().SetCharmLayer(hasStarted ? CharmGameIconView::TutorialCharmCharacterLayer
                                  : CharmGameIconView::CharmCharacterLayer);
  View().QuickPanel->HoldOpen(hasStarted && _tutorial.IsTutorialStepActive(TutorialEvent::CharmsSlotInteraction));
}

// The notification would be drawn over the panel.
void CharmGameIconPresenter::OnUiStateChanged(std::shared_ptr<const app::StateProperties>) {
  if (_uiState.GetActiveStatus(app::UIState::Notification)) View().QuickPanel->ClosePanel();
}

}  // namespace qs::charms
