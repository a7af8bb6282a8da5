/*
 * Declares the command that leads the player to the progress pack. It works in stages, missions
 * first, then trades, then items and product, and each stage may have to wait. Its subscriptions
 * last only while it waits for missions, and Dispose ends them early.
 */
#pragma once

#include <exception>
#include <optional>

#include "base/task.h"
#include "client/core/app/disposable_command.h"
#include "client/core/errors/error.h"
#include "client/features/missions/progress_pack/open_mission_progress_pack_main_view_command.h"

namespace qs::errors {
class IErrorReporter;
}
namespace qs::views {
class IInteractionManager;
class IQuellstarOrientationManager;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::missions {

class IMissionProgressPackStoreModel;
class IMissionsModel;
class MissionProgressPackModel;

class OpenMissionProgressPackMainViewCommand final : public app::DisposableCommand,
                                                     public IOpenMissionProgressPackMainViewCommand {
 public:
  void Execute(std::string location) override;
  void Dispose() override;

 private:
  Task<> FetchMissions();
  void HandleMissionsReceived();
  void OnGetMissionsFailed();
  bool StopWaitingForMissions();

  Task<> OpenProgressPack();
  Task<> LoadMainView();
  // Hands its failure back as a value, so that LoadMainView can end the loading state before
  // reporting it.
  Task<std::optional<errors::Error>> LoadPack();
  void OpenMainView();
  void ReportLoadError(std::exception_ptr failure);

  views::IQuellstarOrientationManager& _orientationManager = Inject<views::IQuellstarOrientationManager>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  views::IInteractionManager& _interactionManager = Inject<views::IInteractionManager>();
  // The concrete class, because the interface does not offer RunningUpdate.
  MissionProgressPackModel& _progressPackModel = Inject<MissionProgressPackModel>();
  IMissionProgressPackStoreModel& _progressPackStoreModel = Inject<IMissionProgressPackStoreModel>();
  IMissionsModel& _missionsModel = Inject<IMissionsModel>();
  // Kept because the view may open much later than Execute. A further Execute overwrites it.
  std::string _sourceLocation;
};

}  // namespace qs::missions
