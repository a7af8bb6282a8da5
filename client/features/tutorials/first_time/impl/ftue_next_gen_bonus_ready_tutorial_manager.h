/*
 * Declares the tutorial for a waiting bonus, which has a single event. The base class opens its
 * view; this class adds the condition for offering it and the step that opens the bonus and ends
 * the tutorial.
 */
#pragma once

#include <vector>

#include "client/core/app/ui_state.h"
#include "client/features/tutorials/first_time/impl/ftue_next_gen_base_tutorial_manager.h"

namespace qs::app {
class IPersistentStoreModel;
}
namespace qs::bonuses {
class IZarnelBonusModel;
}

namespace qs::tutorials {

// Leads a new player who comes back to the lobby to a bonus that is ready.
class FtueNextGenBonusReadyTutorialManager final : public FtueNextGenBaseTutorialManager {
 public:
  using Interfaces = TypeList<FtueNextGenBonusReadyTutorialManager, IJourneysTutorialManagerBase, IStartupTutorial>;

  FtueNextGenBonusReadyTutorialManager() : FtueNextGenBaseTutorialManager(FtueNextGenTutorialType::BonusReady) {}
  void Initialize() override;

  // Needs all three: a tutorial that is due, an earlier lobby visit and at least one stacked
  // bonus; a count of 0 gives false.
  bool CanShowBonusReadyTutorial() const;
  // Does not test the condition above, so the caller has to ask first.
  void CollectBonusAndAdvanceJourney();

 private:
  std::vector<TutorialEvent> TutorialEvents() const override { return {TutorialEvent::BonusReady}; }
  void OpenExpectedTutorial() override { ShowCurrentEvent(); }

  void OnUiStateChanged(app::UIState from, app::UIState to);
  bool HasVisitedLobby() const;

  app::IPersistentStoreModel& _store = Inject<app::IPersistentStoreModel>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  bonuses::IZarnelBonusModel& _bonuses = Inject<bonuses::IZarnelBonusModel>();
};

}  // namespace qs::tutorials
