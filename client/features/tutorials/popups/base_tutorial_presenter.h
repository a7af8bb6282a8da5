#pragma once

#include <optional>

#include "client/features/tutorials/popups/tutorial_view.h"
#include "client/features/tutorials/tutorial_configuration.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::analytics {
class IQsAnalyticsModel;
}
namespace qs::app {
class IRestartNotifier;
class IUIStateModel;
struct StateProperties;
}  // namespace qs::app
namespace qs::collectables {
class IOpenCollectablesCommand;
}
namespace qs::slots {
class IBetConfiguration;
class ICurrentGameSession;
class IUnifiedPlayer;
}  // namespace qs::slots

namespace qs::tutorials {

class ITutorialManager;
class ITutorialV3Model;

// The presenter of every tutorial popup: decides when it closes, and usually pauses the game meanwhile. A popup that
// shows something more derives from it, and gets its own view with ViewAs:
//
//   void WelcomeBonusTutorialPresenter::Initialize() {
//     BaseTutorialPresenter::Initialize();
//     ViewAs<WelcomeBonusTutorialView>().SetInitialBalance(_coins.DisplayBalance().Value());
//   }
class BaseTutorialPresenter : public views::BaseClosablePresenter<TutorialView>,
                              public views::IPayloadReceiver<CreateTutorialViewPayload> {
 public:
  void SetPayload(CreateTutorialViewPayload payload) override;
  void Initialize() override;
  void Dispose() override { Leave(); }

 protected:
  void OnTransitionOutStarted() override;
  template <class TView>
  TView& ViewAs() const {
    return dynamic_cast<TView&>(View());
  }
  void ClosePopup();

 private:
  void SetUpTutorial();
  void ListenToGame();
  // Leaves the game and the screen as they were, unless ClosePopup has done so.
  void Leave();
  // Tells the caller of the popup, and lets the game go on.
  void Release();

  void OnInteraction();
  void OnDismissed(bool isSkipped);
  void OnCloseRequest(TutorialEvent event);
  void OnStateChanged(const std::shared_ptr<const app::StateProperties>& state);
  void OnGameRulesToggled(bool areShown);
  void InvokePopupAfterClose();

  ITutorialModel& _tutorials = Inject<ITutorialModel>();
  ITutorialV3Model& _tutorialsV3 = Inject<ITutorialV3Model>();
  ITutorialManager& _manager = Inject<ITutorialManager>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  app::IRestartNotifier& _restarts = Inject<app::IRestartNotifier>();
  analytics::IQsAnalyticsModel& _analytics = Inject<analytics::IQsAnalyticsModel>();
  collectables::IOpenCollectablesCommand& _openCollectables = Inject<collectables::IOpenCollectablesCommand>();
  slots::IUnifiedPlayer& _player = Inject<slots::IUnifiedPlayer>();
  slots::ICurrentGameSession& _session = Inject<slots::ICurrentGameSession>();

  std::optional<CreateTutorialViewPayload> _payload;  // until the popup closes
  std::optional<TutorialEvent> _event;                // until the player has dismissed it
  std::shared_ptr<slots::IBetConfiguration> _bets;    // of an in-game tutorial
  PopupType _popupAfterClose = PopupType::None;
};

}  // namespace qs::tutorials
