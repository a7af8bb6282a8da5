/*
 * Works out the paths of a game's recovery files, and uploads and deletes the files after a failed
 * recovery. The factory reads the upload switch from the client data when it creates the service.
 * Configure must come before ReportRecoveryFailed, since it sets the name and the paths that the
 * upload and the deletion use.
 */
#include "client/features/native_slots/loading/impl/recovery_asset_service.h"

#include "api/tolvar/client.h"
#include "client/features/slots/player/client_data_provider.h"
#include "engine/files/files.h"
#include "engine/files/path.h"
#include "engine/platform.h"

namespace qs::native_slots {

using slots::LogLevel;

std::shared_ptr<RecoveryAssetService> RecoveryAssetServiceFactory::Create() const {
  auto service = _container.Create<RecoveryAssetService>(_legacyFolder);
  service->IsEnabled = _clientDataProvider.RecoveryLogEnabled();
  return service;
}

void RecoveryAssetService::Configure(int gameId, const std::string& internalName, const std::string& mathVariant,
                                     const std::string& recoveryFolder) {
  _internalName = internalName;
  // For the name lion, the variant v2 and the game 7, the files are lion_v2.json in the legacy
  // folder and lion_7_.json in the recovery folder, each with a .retries file beside it.
  const std::string legacy = PathBelow(_legacyFolder, internalName + '_' + mathVariant + ".json");
  const std::string current = PathBelow(recoveryFolder, internalName + '_' + std::to_string(gameId) + "_.json");
  _files = {legacy, legacy + ".retries", current, current + ".retries"};
}

void RecoveryAssetService::ReportRecoveryFailed() {
  // Must come before the deletion, because it reads the file into memory. The upload may still run
  // after this method returns, but it needs just that copy.
  if (IsEnabled) SendToServer();
  DeleteFile(_files.LegacyRecoveryFilename);
  DeleteFile(_files.LegacyRetriesFilename);
  DeleteFile(_files.RecoveryFilename);
  DeleteFile(_files.RetriesFilename);
}

void RecoveryAssetService::SendToServer() {
  const IFiles& files = Platform::Get<IFiles>();
  const std::string& path = _files.RecoveryFilename;
  if (!files.IsFile(path)) {
    return Log(LogLevel::Warning, "Recovery: Could not find recovery file matching ({0}) to send to server.", path);
  }
  const std::string content = files.Read(path);
  Spawn(Upload({content.begin(), content.end()}));
}

Task<> RecoveryAssetService::Upload(std::vector<std::uint8_t> file) {
  try {
    co_await _api.RecoveryLogs(_internalName, std::move(file));
  } catch (...) {
    // No caller waits for this task, so it has to log its own failure.
    Log(LogLevel::Warning, "Recovery: Failed to send recovery file to server: {0}",
        MessageOf(std::current_exception()));
  }
}

void RecoveryAssetService::DeleteFile(const std::string& path) const {
  IFiles& files = Platform::Get<IFiles>();
  if (!files.IsFile(path)) {
    // A missing file is logged and skipped, so the remaining files still get their turn.
    return Log(LogLevel::Info, "Recovery: Failed to find recovery file matching ({0})", path);
  }
  Log(LogLevel::Info, "Recovery: Deleting Recovery File ({0})", path);
  files.Delete(path);
}

}  // namespace qs::native_slots
