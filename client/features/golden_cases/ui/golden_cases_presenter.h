/*
 * Declares the presenter that holds the progress of a round while the player buys, picks and
 * claims. The public part is just Initialize, and the rest is reached through the events that it
 * subscribes to. Event handlers return void, so the inline ones wrap a coroutine in Spawn.
 */
#pragma once

#include "client/features/golden_cases/impl/golden_cases_payload.h"
#include "client/features/golden_cases/ui/golden_cases_main_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::app {
class ITimeManager;
}
namespace qs::effects {
class ICollectionAnimationModel;
enum class CollectionItemType;
}  // namespace qs::effects
namespace qs::errors {
class IErrorReporter;
}
namespace qs::views {
class IInteractionManager;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::golden_cases {

class GoldenCasesAnalyticsModel;
class GoldenCasesModel;
class GoldenCasesStoreModel;
class GoldenCasesTutorial;

// Leads through the stages: buy, pick a case, claim its prize. The back key does not close the screen.
class GoldenCasesPresenter final : public views::BaseClosablePresenter<GoldenCasesMainView>,
                                   public views::PayloadKeeper<GoldenCasesPayload> {
 public:
  void Initialize() override;

 protected:
  // Takes the close button's event and is also called after a claim once the chase is over.
  void CloseView() override;

 private:
  // Goes from None through PurchaseInProgress to PurchaseComplete and returns to None after a
  // failed purchase or when the board is ready for the next one.
  enum class GoldenCasesPurchaseState { None, PurchaseInProgress, PurchaseComplete };

  void ConfigureView();
  GoldenCasesDto Board() const;
  Task<> OpenAllCases();

  void OnPurchaseButtonClicked();
  Task<> Purchase();
  Task<> PlayBoughtStage();
  void OpenCase(int position) { Spawn(OpenCaseAndReveal(position)); }
  Task<> OpenCaseAndReveal(int position);
  void Reveal(const Prize& prize);
  // The coroutine takes the prize by value, so it keeps its own copy while it waits and does not
  // depend on the event's argument.
  void ClaimRewardChaseRewards(const Prize& prize, Vector3 position) { Spawn(ClaimRewards(prize, position)); }
  Task<> ClaimRewards(Prize prize, Vector3 position);

  void OnTimeChanged(float);
  bool CanShowExpiredPopup() const;
  void OnInfoButtonClicked();
  void LogSkipAnimationPressed();
  // Plays the sound for a completed flight, whatever was collected.
  void OnAnimationCompleted(std::int64_t, effects::CollectionItemType) { View().PlayClaimSound(); }

  GoldenCasesModel& _model = Inject<GoldenCasesModel>();
  GoldenCasesStoreModel& _store = Inject<GoldenCasesStoreModel>();
  GoldenCasesTutorial& _tutorial = Inject<GoldenCasesTutorial>();
  GoldenCasesAnalyticsModel& _analytics = Inject<GoldenCasesAnalyticsModel>();
  app::ITimeManager& _timeManager = Inject<app::ITimeManager>();
  effects::ICollectionAnimationModel& _flights = Inject<effects::ICollectionAnimationModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  views::IInteractionManager& _interactions = Inject<views::IInteractionManager>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();

  // The same data that the view was given last. Purchases and picks read the product, the id and
  // the stage from here, so both have to be replaced together.
  GoldenCasesViewModel _viewModel;
  GoldenCasesPurchaseState _purchaseState = GoldenCasesPurchaseState::None;
  std::optional<int> _selectedCase;  // its position; nullopt for a prize that was won earlier
  bool _hasExpired = false;          // the player knows that the chase is over
};

}  // namespace qs::golden_cases
