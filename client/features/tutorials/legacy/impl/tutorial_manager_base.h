#pragma once

#include <memory>
#include <vector>

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/tutorials/legacy/impl/tutorial_state_condition.h"

namespace qs::app {
class IRestartNotifier;
class IUIStateModel;
}  // namespace qs::app
namespace qs::views {
class IQuellstarViewManager;
struct ViewDefinition;
}  // namespace qs::views

namespace qs::tutorials {

class ITutorialService;
class TutorialModel;

// Opens the popups of tutorials when the player comes to the right place. Does nothing until Startup.
class TutorialManagerBase : public Model {
 public:
  void Initialize() override;
  void Reset() override { _isStarted = false; }
  virtual void Startup();

 protected:
  struct Rule {
    TutorialStateCondition Condition;
    std::shared_ptr<const views::ViewDefinition> Popup;
  };

  // Called on every change of the UI state.
  virtual void OpenDueTutorial(const app::StateProperties& state) = 0;
  virtual void OnGameLeft() = 0;

  // Returns the first rule that holds, or null.
  const Rule* FindDue(const std::vector<Rule>& rules, const app::StateProperties& state) const;
  void Open(const Rule& rule);
  bool IsOnLegacyLayer() const;

  TutorialModel& Tutorials() const { return _tutorials; }
  app::IUIStateModel& UiState() const { return _uiState; }
  // How often the player has come to the lobby on this device, counting one visit for each start of the program. 0
  // before this start's visit.
  int LobbyVisits() const { return _lobbyVisits; }

 private:
  void Evaluate();
  void OnStateChanged(app::UIState from, app::UIState to);

  TutorialModel& _tutorials = Inject<TutorialModel>();
  ITutorialService& _service = Inject<ITutorialService>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  app::IRestartNotifier& _restarts = Inject<app::IRestartNotifier>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  bool _isStarted = false;
  int _lobbyVisits = 0;
};

}  // namespace qs::tutorials
