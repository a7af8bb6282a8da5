/*
 * Declares the popup that explains trading, with a plain closable view and a presenter that does
 * the work. The presenter turns the Tutorial UI state on when the payload arrives and must turn it
 * off just once, although two exits lead to EndTutorial.
 */
#pragma once

#include "client/features/tutorials/tutorial_model.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/views/payload.h"

namespace qs::analytics {
class IQsAnalyticsModel;
}
namespace qs::app {
class IUIStateModel;
}
namespace qs::slots {
class ICurrentGameSession;
}
namespace qs::tutorials {
class ITutorialV3Model;
}

namespace qs::collectables {

class CollectablesTradeTutorialPopupView final : public views::BaseClosableView {};

// Explains trading.
class CollectablesTradeTutorialPopupPresenter final
    : public views::BaseClosablePresenter<CollectablesTradeTutorialPopupView>,
      public views::IPayloadReceiver<tutorials::CreateTutorialViewPayload> {
 public:
  void SetPayload(tutorials::CreateTutorialViewPayload payload) override;
  void Initialize() override;
  // Covers a popup that is disposed without a transition out. After a transition this call has no
  // effect.
  void Dispose() override { EndTutorial(); }

 protected:
  void OnTransitionOutStarted() override;

 private:
  void EndTutorial();

  analytics::IQsAnalyticsModel& _analytics = Inject<analytics::IQsAnalyticsModel>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  slots::ICurrentGameSession& _session = Inject<slots::ICurrentGameSession>();
  tutorials::ITutorialModel& _tutorials = Inject<tutorials::ITutorialModel>();
  tutorials::ITutorialV3Model& _tutorialsV3 = Inject<tutorials::ITutorialV3Model>();
  // True from SetPayload until the first EndTutorial.
  bool _isActive = false;
};

}  // namespace qs::collectables
