/*
 * Opens the progress pack's main view, or a popup if there is no valid pack, and first fetches
 * whatever is missing. Execute goes straight to OpenProgressPack if the missions are there;
 * otherwise it subscribes to their arrival and starts a fetch. OpenProgressPack waits for the
 * pack's trades, LoadPack then brings the items and the store product up to date, and only after
 * that does the view open. Failures on the way are reported to the player instead.
 */
#include "client/features/missions/progress_pack/impl/open_mission_progress_pack_main_view_command.h"

#include <utility>

#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/missions/missions_model.h"
#include "client/features/missions/progress_pack/impl/mission_progress_pack_model.h"
#include "client/features/missions/progress_pack/mission_progress_pack_store_model.h"
#include "client/features/store/payment_error_helper.h"
#include "client/gui/views/loading_process.h"
#include "client/gui/views/orientation_change_view_model.h"
#include "client/gui/views/orientation_manager.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::missions {

using errors::Error;
using errors::PaymentError;
using views::LoadingProcess;
using views::ViewDefinitions;

namespace {

// Disabled payments get an error of their own, which carries the store's exception. Any other
// failure counts as a failed load of the catalog.
Error ToCatalogError(const std::exception_ptr& failure) {
  using store::PaymentErrorHelper;
  return PaymentErrorHelper::IsPaymentDisabled(failure)
             ? PaymentError::PaymentDisabled().CloneWithException(PaymentErrorHelper::TryGetAppStoreError(failure))
             : PaymentError::LoadCatalog().CloneWithException(failure);
}

}  // namespace

void OpenMissionProgressPackMainViewCommand::Execute(std::string location) {
  _sourceLocation = std::move(location);
  if (_missionsModel.MissionsReceived().Value()) {
    Spawn(OpenProgressPack());
    return;
  }
  StopWaitingForMissions();  // the player may have pressed before
  // Both handlers are subscribed before the fetch starts, so that a quick answer is not missed.
  _missionsModel.MissionsUpdatedPostprocess += {this, &OpenMissionProgressPackMainViewCommand::HandleMissionsReceived};
  _missionsModel.GetMissionsFailed += {this, &OpenMissionProgressPackMainViewCommand::OnGetMissionsFailed};
  Spawn(FetchMissions());
}

void OpenMissionProgressPackMainViewCommand::Dispose() {
  // The events hold a pointer to this command, so they must let go of it before it is gone.
  StopWaitingForMissions();
  DisposableCommand::Dispose();
}

// HandleMissionsReceived opens the pack, because GetMissions can return before the pack's model is updated.
Task<> OpenMissionProgressPackMainViewCommand::FetchMissions() {
  try {
    co_await _missionsModel.GetMissions();
  } catch (...) {
    // If one of the handlers has already run, there is nothing left to stop, and the failure is
    // not reported a second time.
    if (StopWaitingForMissions()) ReportLoadError(std::current_exception());
  }
}

void OpenMissionProgressPackMainViewCommand::HandleMissionsReceived() {
  // Without this, each later update of the missions would open the pack again.
  StopWaitingForMissions();
  Spawn(OpenProgressPack());
}

// If the fetched missions cannot be read, GetMissions does not fail for the caller who started the fetch.
void OpenMissionProgressPackMainViewCommand::OnGetMissionsFailed() {
  StopWaitingForMissions();
  ReportLoadError(std::make_exception_ptr(Exception("The missions could not be read")));
}

// Returns whether it was waiting.
bool OpenMissionProgressPackMainViewCommand::StopWaitingForMissions() {
  _missionsModel.GetMissionsFailed -= {this, &OpenMissionProgressPackMainViewCommand::OnGetMissionsFailed};
  // Both handlers are added and removed together, so the result for this one speaks for both.
  return _missionsModel.MissionsUpdatedPostprocess.Remove(
      {this, &OpenMissionProgressPackMainViewCommand::HandleMissionsReceived});
}

Task<> OpenMissionProgressPackMainViewCommand::OpenProgressPack() {
  // Kept in the coroutine, so that it can be checked after a wait before any member is used again.
  const CancellationToken token = Token();
  // Right after the missions have arrived, the pack's trades are still on their way.
  if (const Task<> update = _progressPackModel.RunningUpdate();
      !_progressPackModel.HasValidProgressPack() && !update.IsDone()) {
    // Lives until the end of this block, so the loading state also ends when the command is
    // cancelled.
    const LoadingProcess loading(_interactionManager, false);
    co_await update;
    if (token.IsCancelled()) co_return;
  }
  if (_progressPackModel.HasValidProgressPack()) {
    co_await LoadMainView();
  } else {
    // Also reached when the feature is off, when there is no pack, or when its trades are
    // incomplete.
    _viewManager.OpenView(ViewDefinitions::MissionProgressPackExpiredPopup);
  }
}

Task<> OpenMissionProgressPackMainViewCommand::LoadMainView() {
  const CancellationToken token = Token();
  std::optional<Error> failure;
  {
    // The inner block ends the loading state before an error or the view appears.
    const LoadingProcess loading(_interactionManager, false);
    failure = co_await LoadPack();
  }
  if (token.IsCancelled()) co_return;
  if (failure) {
    _errorReporter.Report(*failure);
  } else {
    OpenMainView();
  }
}

// Returns what to tell the player if it fails.
Task<std::optional<Error>> OpenMissionProgressPackMainViewCommand::LoadPack() {
  try {
    co_await _progressPackModel.UpdateProgressPackAllocatedItems();
  } catch (...) {
    co_return Error::GenericError().CloneWithException(std::current_exception());
  }
  // A product with a price is already there, so the catalog need not be loaded again.
  if (_progressPackStoreModel.IsProductInitialized()) co_return std::nullopt;
  try {
    co_await _progressPackStoreModel.ReloadCatalog();
    // Called directly, so that the check below does not depend on whether the event for loaded
    // catalogs has been handled yet.
    _progressPackStoreModel.LoadProductFromCatalog();
    if (_progressPackStoreModel.IsProductInitialized()) co_return std::nullopt;
    // Thrown into the handler below, so that a missing product is reported like a failed load.
    throw Exception("Progress Pack Product still not initialized after loading catalog.");
  } catch (...) {
    co_return ToCatalogError(std::current_exception());
  }
}

// The command can be destroyed before the player agrees to rotate, so the action does not refer to it.
void OpenMissionProgressPackMainViewCommand::OpenMainView() {
  // The location is copied, and the view manager is captured as itself and not through the
  // command.
  const Action open = [&viewManager = _viewManager, location = _sourceLocation] {
    viewManager.OpenView(ViewDefinitions::MissionProgressPackMainView, {.Payload = views::Payload(location)});
  };
  // Only a game in portrait needs the player's consent first; otherwise the view opens right away.
  if (!_orientationManager.IsInPortraitGame()) return open();
  _viewManager.OpenView(ViewDefinitions::OrientationChangeConfirmationPopup,
                        {.Payload = views::Payload(views::OrientationChangeViewModel{.ProceedAction = open})});
}

void OpenMissionProgressPackMainViewCommand::ReportLoadError(std::exception_ptr failure) {
  _errorReporter.Report(Error::GenericError().CloneWithException(std::move(failure)));
}

}  // namespace qs::missions
