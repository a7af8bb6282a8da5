/*
 * Drives one tutorial view by a sub-step index. Each move goes through MoveTo, which starts
 * ShowSubStep: it clears the old sub-step, sets the index and, if the sub-step left behind asks
 * for it, animates rewards and advances the journey before ShowCurrentSubStep puts up the new
 * panel. An index outside the configured steps ends the tutorial. Clicks, spins and element
 * changes can arrive while a coroutine waits, so the flags decide which of them still count.
 */
#pragma once

#include <memory>
#include <vector>

#include "base/container.h"
#include "base/task.h"
#include "client/core/app/restart_manager.h"
#include "client/features/tutorials/journey_view/tutorial_journey_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::app {
class ICatchUp;
class IUIStateModel;
}  // namespace qs::app
namespace qs::effects {
class CurrencyCollectionAnimationUtility;
class ICollectionAnimationModel;
}  // namespace qs::effects
namespace qs::errors {
class IErrorReporter;
}
namespace qs::slots {
class IUnifiedPlayer;
}
namespace qs::views {
class IQuellstarOrientationManager;
}
namespace qs::wallet {
class IWalletsModel;
}

namespace qs::tutorials {

class IJourneysModel;
struct JourneyTutorialPayload;

// Shows the sub-steps one after another, and advances the journey between them where the configuration says so.
class TutorialJourneyPresenter final : public views::BasePresenter<TutorialJourneyView>,
                                       public views::PayloadKeeper<std::shared_ptr<const JourneyTutorialPayload>> {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  using ElementList = ITutorialElementsStore::ElementList;

  // One below the first index, so that the first ShowNextTutorialSubStep moves to 0.
  static constexpr int NotInitializedIndex = -1;

  void OnTransitionInFinished() override;
  void OnTransitionOutStarted() override;
  void Leave();

  // A configuration that is set marks the tutorial as started, and later changes are ignored. In
  // the game, the start waits until no popup covers the screen, unless the charms hub is active.
  void OnUiStateChanged();
  void ConfigureAndStart();
  void ClearStepViewAndBackground();

  void ShowNextTutorialSubStep() { MoveTo(_subStepIndex + 1); }
  void ShowPreviousTutorialSubStep() { MoveTo(_subStepIndex - 1); }
  void MoveTo(int subStepIndex);
  // A move made while an earlier one waits changes only the index and the elements. If 3 is
  // waiting and the player moves on to 4, the waiting coroutine shows 4, and the journey advances
  // once.
  Task<> ShowSubStep(int subStepIndex);
  void ShowCurrentSubStep();
  void EndTutorialStep();

  void SkipTutorial();
  Task<> SkipJourney();
  std::int64_t CoinsOfStep() const;
  Task<> AnimateRewards();
  Task<> AdvanceJourney();

  void OnTutorialElementsModified(const ElementList& elements);
  void OnTutorialElementsRemoved(const ElementList& elements) { View().RemoveTutorialElements(elements); }
  void OnPlayStarted();

  const TutorialConfigurationData* _configuration = nullptr;  // of the payload's event
  // Still the old sub-step while the index has already moved, so AdvanceJourney reads the settings
  // of the one being left.
  const TutorialStepConfigurationData* _shown = nullptr;      // of the sub-step that was shown last
  int _subStepIndex = NotInitializedIndex;
  bool _isAdvancing = false;
  bool _hasEnded = false;  // the view may stay open
  bool _hasLeft = false;   // the view is closing
  std::vector<std::shared_ptr<effects::CurrencyCollectionAnimationUtility>> _flights;

  IJourneysModel& _journeys = Inject<IJourneysModel>();
  ITutorialElementsStore& _store = Inject<ITutorialElementsStore>();
  app::ICatchUp& _catchUp = Inject<app::ICatchUp>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  app::IRestartManager& _restartManager = Inject<app::IRestartManager>();
  effects::ICollectionAnimationModel& _animations = Inject<effects::ICollectionAnimationModel>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  slots::IUnifiedPlayer& _player = Inject<slots::IUnifiedPlayer>();
  views::IQuellstarOrientationManager& _orientation = Inject<views::IQuellstarOrientationManager>();
  wallet::IWalletsModel& _wallets = Inject<wallet::IWalletsModel>();
  // Must stay below _restartManager, as members are initialised in the order of declaration. If
  // this is 2 and the manager now counts 3, MoveTo ignores the move.
  const int _restartsBefore = _restartManager.RestartAttempts();
};

}  // namespace qs::tutorials
