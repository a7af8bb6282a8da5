#include "client/features/tutorials/journey_view/ui/tutorial_journey_presenter.h"

#include "api/shared/records.h"
#include "base/promise_bridge.h"
#include "base/scope_guard.h"
#include "client/core/app/catch_up.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/fly_ins/currency_collection_animation_utility.h"
#include "client/features/rewards/reward_extensions.h"
#include "client/features/rewards/reward_types.h"
#include "client/features/slots/unified_player.h"
#include "client/features/tutorials/journey_tutorial_payload.h"
#include "client/features/tutorials/journeys_extensions.h"
#include "client/features/tutorials/journeys_model.h"
#include "client/features/wallet/wallets_model.h"
#include "client/gui/views/orientation_manager.h"

namespace qs::tutorials {

using app::UIState;
using wallet::CurrencyType;

void TutorialJourneyPresenter::Initialize() {
  View().GoNextSubStep += {this, &TutorialJourneyPresenter::ShowNextTutorialSubStep};
  View().GoPreviousSubStep += {this, &TutorialJourneyPresenter::ShowPreviousTutorialSubStep};
  View().SkipTutorial += {this, &TutorialJourneyPresenter::SkipTutorial};
  _store.OnTutorialElementsModified += {this, &TutorialJourneyPresenter::OnTutorialElementsModified};
  _store.OnTutorialElementsRemoved += {this, &TutorialJourneyPresenter::OnTutorialElementsRemoved};
  _player.PlayStarted += {this, &TutorialJourneyPresenter::OnPlayStarted};
  _uiState.State().OnChange += {this, [this](const auto&) { OnUiStateChanged(); }};
  _uiState.UpdateState(UIState::Tutorial, true);  // starts the tutorial through the listener above
}

void TutorialJourneyPresenter::Dispose() {
  Leave();
  for (const auto& each : _flights) each->Dispose();
}

// Another tutorial can replace this one. It changes its elements before this view is disposed, so don't wait for that.
void TutorialJourneyPresenter::OnTransitionOutStarted() { Leave(); }

void TutorialJourneyPresenter::Leave() {
  if (std::exchange(_hasLeft, true)) return;
  _hasEnded = true;  // the changes below must not start or move the tutorial
  View().ResetAllTutorialElements();
  _uiState.UpdateState(UIState::Tutorial, false);
}

void TutorialJourneyPresenter::OnUiStateChanged() {
  if (_configuration || _hasEnded) return;
  const auto isActive = [this](UIState state) { return _uiState.GetActiveStatus(state); };
  if (_uiState.GetLocationOfLayer(app::UILayer::Root) != UIState::Game) return ConfigureAndStart();
  if (!isActive(UIState::Tutorial) && !isActive(UIState::TutorialLayer)) return;
  const bool isCovered = isActive(UIState::Popup) || isActive(UIState::PopupLayer);
  if (!isCovered || isActive(UIState::CharmsHub)) return ConfigureAndStart();
  ClearStepViewAndBackground();
}

void TutorialJourneyPresenter::ConfigureAndStart() {
  View().Configure(_payload->TutorialEvent);
  for (const auto& each : View().TutorialConfigurations) {
    if (!_configuration) _configuration = each->GetTutorialConfigurationData(_payload->TutorialEvent);
  }
  if (!_configuration) return EndTutorialStep();
  ShowNextTutorialSubStep();
}

void TutorialJourneyPresenter::ClearStepViewAndBackground() {
  View().ClearView(_subStepIndex);
  View().DisableBackground();
  View().DisableRaycastBlocker();
}

// An element that leaves its screen asks for a move at any time, even while the tutorial ends, or while a soft restart
// closes one screen after another.
void TutorialJourneyPresenter::MoveTo(int subStepIndex) {
  const bool isRestarting = _restartManager.RestartAttempts() != _restartsBefore;
  if (_configuration && !_hasEnded && !isRestarting) Spawn(ShowSubStep(subStepIndex));
}

Task<> TutorialJourneyPresenter::ShowSubStep(int subStepIndex) {
  if (_subStepIndex >= 0) View().ClearView(_subStepIndex);
  View().StopAutoClose();  // a sub-step without a panel can still have a timer, which would cut the next one short
  _subStepIndex = subStepIndex;
  View().SetCurrentTutorialElements(_store.GetTutorialElements(_payload->TutorialEvent).ToVector());
  if (_isAdvancing) co_return;  // the earlier move still waits, and will show this sub-step
  if (_shown && _shown->ShouldAdvanceJourney) {
    _isAdvancing = true;
    const ScopeGuard finish([this] { _isAdvancing = false; });
    co_await AnimateRewards();
    co_await AdvanceJourney();
  }
  ShowCurrentSubStep();
}

void TutorialJourneyPresenter::ShowCurrentSubStep() {
  if (_hasEnded) return;  // the player skipped the tutorial meanwhile
  const auto& steps = _configuration->Steps;
  if (_subStepIndex < 0 || _subStepIndex >= std::ssize(steps)) return EndTutorialStep();
  _shown = &steps[static_cast<std::size_t>(_subStepIndex)];

  View().UpdateTutorialElements(_subStepIndex);
  const bool usesPortrait = _orientation.IsInPortraitGame() && _shown->SubStepViewPortrait;
  View().ShowNextStep(usesPortrait ? _shown->SubStepViewPortrait : _shown->SubStepViewTemplate);
  if (_shown->ShouldDisableBackground) View().DisableBackground();
  if (!_shown->NeedsGeneralRaycastBlocker) View().DisableRaycastBlocker();
  if (_shown->ProgressOnClick) {
    View().SubscribeToCurrentStepEvents();
    View().SubscribeToTutorialElements();
  }
  if (_shown->AutoCloseTime > 0) View().SetStepAutoDestroy(_shown->ProgressOnClick, _shown->AutoCloseTime);
}

// Without a configuration there is nothing to show, and the view would block the screen.
void TutorialJourneyPresenter::EndTutorialStep() {
  _hasEnded = true;
  View().DisableBackground();
  if (_configuration && !_configuration->ShouldAutocomplete) return;
  _store.ClearTutorialElements(_store.GetTutorialElements(_payload->TutorialEvent).ToVector());
  View().ClearView(_subStepIndex);
  CloseView();
}

// A tutorial that ended in Initialize could not close the view yet.
void TutorialJourneyPresenter::OnTransitionInFinished() {
  if (_hasEnded && (!_configuration || _configuration->ShouldAutocomplete)) CloseView();
}

void TutorialJourneyPresenter::SkipTutorial() { Spawn(SkipJourney()); }

Task<> TutorialJourneyPresenter::SkipJourney() {
  // If the response is lost, a fetch tells that the journey has ended. A player who did not skip may still be reading.
  _journeys.OnJourneyFoundEnded += {this, [this](const std::string& journeyName) {
                                      if (journeyName == _payload->JourneyName) CloseView();
                                    }};
  {
    View().SetLoadingPanel(true);
    const ScopeGuard hide([this] {
      if (!HasView()) return;
      View().SetLoadingPanel(false);
      if (_shown->ShouldDisableBackground) View().DisableBackground();
    });
    try {
      co_await ToTask(_journeys.SkipTutorial(_payload->JourneyName, _subStepIndex), Token());
    } catch (...) {
      if (HasView()) View().SubscribeToCurrentStepEvents();  // so that the player can try again
      throw;
    }
  }
  EndTutorialStep();
}

std::int64_t TutorialJourneyPresenter::CoinsOfStep() const {
  const auto rewards = JourneysExtensions::GetCurrentStepRewards(_journeys.GetJourney(_payload->JourneyName));
  if (!rewards) return 0;
  return Seq(*rewards).Sum([](const auto& each) {
    return rewards::TypeOf(each) == rewards::RewardType::Coins ? rewards::RewardExtensions::GetAmount(each) : 0;
  });
}

Task<> TutorialJourneyPresenter::AnimateRewards() {
  if (CoinsOfStep() == 0) co_return;
  View().DisableBackground();
  _flights.push_back(Make<effects::CurrencyCollectionAnimationUtility>(_animations, View().LastPanelPosition(),
                                                                       effects::CollectionItemType::Coins,
                                                                       /*shouldWaitForCoinIncrement=*/false));
  co_await ToTask(_flights.back()->CreateCollectionAnimation(), Token());
}

Task<> TutorialJourneyPresenter::AdvanceJourney() {
  const bool isWatchingReels = _shown->ProgressOnSpin;  // the panel would cover them
  isWatchingReels ? View().DisableBackground() : View().SetLoadingPanel(true);
  const ScopeGuard hide([this, isWatchingReels] {
    if (!isWatchingReels && HasView()) View().SetLoadingPanel(false);
  });
  const std::int64_t coins = CoinsOfStep();
  try {
    co_await ToTask(_journeys.AdvanceStep(_payload->JourneyName), Token());
    _wallets.IncrementDisplayBalance(CurrencyType::Coins, coins);  // the rest waits for the end of a running round
    _wallets.SynchroniseDisplayBalance(
        {CurrencyType::Coins, CurrencyType::Gems, CurrencyType::Zarnel, CurrencyType::NormalShards});
    _catchUp.ShowBalances();  // once more after a running round
  } catch (...) {
    if (IsCancellation(std::current_exception())) throw;
    _errorReporter.Report(errors::Error::GenericError().CloneWithException(std::current_exception()),
                          _restartManager.RestartAction());
  }
}

void TutorialJourneyPresenter::OnTutorialElementsModified(const ElementList& elements) {
  if (_subStepIndex == NotInitializedIndex || _hasLeft) return;
  View().SetCurrentTutorialElements(elements);
  if (_isAdvancing) return;  // the sub-step isn't shown yet
  View().UpdateTutorialElements(_subStepIndex);
  if (_shown && _shown->ProgressOnClick) View().SubscribeToTutorialElements();
}

void TutorialJourneyPresenter::OnPlayStarted() {
  if (_isAdvancing) return;  // the player has already left the sub-step that was shown last
  if (!_shown || !_shown->ShouldClearOnSpin) return;
  ClearStepViewAndBackground();
  if (_shown->ProgressOnSpin) ShowNextTutorialSubStep();
}

}  // namespace qs::tutorials
