/*
 * Declares a popup with one button and a loading panel, and the presenter that runs the request
 * behind them. A click goes through OnCancelled() to FinishTutorial().
 */
#pragma once

#include "base/task.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/root_view.h"
#include "engine/ui/button.h"

namespace qs::charms {

class ICharmsJourneysTutorialManager;

// Ends a tutorial that the player has left in a game.
class CharmsTutorialResumptionPopupView final : public views::RootView {
 public:
  Ref<Button> CancelButton{"_cancelButton"};
  Ref<GameObject> LoadingPanel{"_loadingPanel"};

  void ShowLoading(bool isLoading);
};

class CharmsTutorialResumptionPopupPresenter final : public views::BasePresenter<CharmsTutorialResumptionPopupView> {
 public:
  void Initialize() override;

 private:
  // A click handler cannot await, so the task is spawned and FinishTutorial() catches its failures
  // itself.
  void OnCancelled() { Spawn(FinishTutorial()); }
  Task<> FinishTutorial();

  ICharmsJourneysTutorialManager& _tutorial = Inject<ICharmsJourneysTutorialManager>();
};

}  // namespace qs::charms
