/*
 * Connects the board to the model, the store and the analytics, and leads the player from purchase
 * to pick, reveal and claim. View events start coroutines that await a server or store call and
 * then the view's movements, and pass on a token that stops them once the screen is gone.
 * _purchaseState and _selectedCase carry the progress between these coroutines. The first also
 * holds back the notice of expiry while a stage is being bought or played, and the second decides
 * how the board is prepared after a claim.
 */
#include "client/features/golden_cases/ui/golden_cases_presenter.h"

#include <algorithm>
#include <utility>

#include "api/shared/records.h"
#include "client/core/app/time_manager.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/golden_cases/impl/golden_cases_analytics_model.h"
#include "client/features/golden_cases/impl/golden_cases_model.h"
#include "client/features/golden_cases/impl/golden_cases_store_model.h"
#include "client/features/golden_cases/impl/golden_cases_tutorial.h"
#include "client/gui/views/loading_process.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/waits.h"

namespace qs::golden_cases {
namespace {

using views::ViewDefinitions;

// The longest wait for flying rewards, 5 seconds in ticks. Without it a flight that does not end
// would keep the reveal open.
constexpr TimeSpan kMaxDurationForCollectionAnimation{5 * TimeSpan::kTicksPerSecond};

}  // namespace

void GoldenCasesPresenter::Initialize() {
  IgnoreBackButton = true;
  View().OnPurchaseClicked += {this, &GoldenCasesPresenter::OnPurchaseButtonClicked};
  View().OnInfoClicked += {this, &GoldenCasesPresenter::OnInfoButtonClicked};
  View().CaseSelected += {this, &GoldenCasesPresenter::OpenCase};
  View().CloseClicked += {this, &GoldenCasesPresenter::CloseView};
  View().ClaimRewards += {this, &GoldenCasesPresenter::ClaimRewardChaseRewards};
  View().OnSkipAnimationClicked += {this, &GoldenCasesPresenter::LogSkipAnimationPressed};
  _flights.AnimationCompleted += {this, &GoldenCasesPresenter::OnAnimationCompleted};
  // If the chase is already over when the screen opens, there is no time to count down and no
  // notice to show.
  if (!_model.IsExpired()) _timeManager.TimeChanged += {this, &GoldenCasesPresenter::OnTimeChanged};
  ConfigureView();
  if (!_tutorial.HasNoActiveJourney()) _tutorial.ShowAndAdvanceTutorialStep();
  _analytics.LogViewOpened(_payload.Location);
}

void GoldenCasesPresenter::ConfigureView() {
  _viewModel = {Board(), _payload.Product};
  View().Configure(_viewModel);
  const Prize prize = _model.PendingReward();
  // A bought stage goes on with the pick and a waiting prize with its reveal. If the payload
  // announces a reveal but no prize is pending, the board opens as usual.
  if (_payload.ResumptionState == GoldenCasesResumptionState::CaseSelection) {
    Spawn(View().PlayCaseSelectionFlow(Token()));
  } else if (_payload.ResumptionState == GoldenCasesResumptionState::RewardReveal && prize) {
    Reveal(prize);
  } else {
    Spawn(OpenAllCases());
  }
}

// Empty if the chase was over before the client started, and only its prize is left.
GoldenCasesDto GoldenCasesPresenter::Board() const { return _model.GoldenCasesData().value_or(GoldenCasesDto()); }

Task<> GoldenCasesPresenter::OpenAllCases() {
  co_await View().OpenAllCases(Token());
  // The button is off from the view's Initialize until the cases have opened.
  View().SetPurchaseButtonInteractable(true);
}

void GoldenCasesPresenter::CloseView() {
  if (!HasPlayerLeft()) _analytics.LogClosed();
  BaseClosablePresenter::CloseView();
}

void GoldenCasesPresenter::OnPurchaseButtonClicked() {
  // This check comes before the one for expiry, so that a stage already paid for can be played
  // even if the chase has ended meanwhile.
  if (_model.CaseSelectionPending()) return Spawn(PlayBoughtStage());  // an earlier payment has arrived late
  if (_model.IsExpired()) return _viewManager.OpenView(ViewDefinitions::GoldenCasesExpiredPopupView);
  Spawn(Purchase());
}

Task<> GoldenCasesPresenter::Purchase() {
  const CancellationToken token = Token();
  _purchaseState = GoldenCasesPurchaseState::PurchaseInProgress;
  store::PurchaseOutcome outcome;
  {
    // The inner block ends the loading process as soon as the store has answered, before any
    // animation starts.
    const views::LoadingProcess loading(_interactions, false);
    outcome = co_await _store.Buy(_viewModel.Product);
  }
  if (outcome.Failure) _errors.Report(*outcome.Failure);
  // If the player leaves now, the lobby leads him back to what he has paid for.
  if (outcome.Bought) _model.RefreshGoldenCasesAllocatedItem().Ignore();
  // Stands after the report and the refresh, so both happen even if the player has left. The view
  // is touched only below this line.
  token.ThrowIfCancelled();
  if (!outcome.Bought) {
    // Back to None, as otherwise the notice of expiry would stay blocked after a failed purchase.
    _purchaseState = GoldenCasesPurchaseState::None;
    View().SetPurchaseButtonInteractable(true);
    co_return;
  }
  co_await PlayBoughtStage();
}

Task<> GoldenCasesPresenter::PlayBoughtStage() {
  const CancellationToken token = Token();
  // Set before the first wait, so the notice of expiry cannot interrupt the stage. ClaimRewards
  // resets it.
  _purchaseState = GoldenCasesPurchaseState::PurchaseComplete;
  co_await View().CloseAllCases(token);
  co_await View().ShuffleGoldenCases(token);
  View().EnableCaseSelection();
}

Task<> GoldenCasesPresenter::OpenCaseAndReveal(int position) {
  const CancellationToken token = Token();
  _selectedCase = position;
  Prize won;
  {
    const views::LoadingProcess loading(_interactions, false);
    // The view model still describes the stage being played here. It is replaced only after the
    // answer, because the call needs the old id and stage.
    won = co_await _model.CollectRewardChase(_viewModel.GoldenCasesData.Id, _viewModel.CurrentStage());
  }
  token.ThrowIfCancelled();
  _viewModel = {Board(), _store.GetStoreProduct(_model.CurrentAllocatedItemId())};
  View().UpdateView(_viewModel);
  if (!won) co_return;
  co_await View().FadeAllCases(position, token);
  Reveal(won);
  View().SwapSelectedCaseWithCaseWon(position, *won);
}

void GoldenCasesPresenter::Reveal(const Prize& prize) {
  // The rank is looked up in the board held at this moment, which after a pick is already the
  // refreshed one.
  View().RevealReward(_viewModel.GoldenCasesData.RankOf(*prize), prize);
}

Task<> GoldenCasesPresenter::ClaimRewards(Prize prize, Vector3 position) {
  const CancellationToken token = Token();
  co_await _model.CollectRewardChaseRewards(prize, position, token);
  const Task<> timeOut = Delay(kMaxDurationForCollectionAnimation, token);
  // Ends when no reward is flying any more or when the time is up, whichever comes first.
  co_await WaitUntil([&] { return !_flights.HasActiveCollectionAnimation() || timeOut.IsDone(); }, token);
  co_await View().CloseRevealViewAfterRewardCollection(token);
  // A chase that ran out during the stage ends here, after the claim, without the popup.
  if (_model.IsExpired()) {
    CloseView();
    co_return;
  }
  // The exchange also clears the selection. After a pick at position 2 the board is refilled
  // around case 2, and a later claim without a pick takes the other branch.
  if (const auto selected = std::exchange(_selectedCase, {})) {
    co_await View().RefillCases(prize, *selected, token);
  } else {
    co_await View().ResetRoundAfterReveal(token);
  }
  _purchaseState = GoldenCasesPurchaseState::None;
  View().SetPurchaseButtonInteractable(true);
}

void GoldenCasesPresenter::OnTimeChanged(float) {
  if (_hasExpired) return;
  if (!_model.IsExpired()) return View().UpdateCountdownTimer(_model.FeatureCountdown());
  // Leaves _hasExpired false, so the next tick tries again until the stage is finished or the
  // layer is free.
  if (!CanShowExpiredPopup()) return;
  _hasExpired = true;
  // Zero switches the view to its expired state before the popup opens above it.
  View().UpdateCountdownTimer(TimeSpan());
  _viewManager.OpenView(ViewDefinitions::GoldenCasesExpiredPopupView);
}

// A bought stage can be played to its end. The screen then closes by itself.
bool GoldenCasesPresenter::CanShowExpiredPopup() const {
  return _purchaseState == GoldenCasesPurchaseState::None && !_model.ResumptionPending() &&
         !_viewManager.HasViewOnLayer(ViewDefinitions::GoldenCasesExpiredPopupView->LayerId);
}

void GoldenCasesPresenter::OnInfoButtonClicked() { _viewManager.OpenView(ViewDefinitions::GoldenCasesInfoPopup); }

void GoldenCasesPresenter::LogSkipAnimationPressed() { _analytics.LogRewardAnimationSkipped(); }

}  // namespace qs::golden_cases
