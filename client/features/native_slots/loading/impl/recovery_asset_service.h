#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "base/container.h"
#include "base/task.h"
#include "client/features/slots/player/slot_game_logger.h"

namespace qs::api::tolvar {
class ITolvarApi;
}
namespace qs::slots {
class IClientDataProvider;
}

namespace qs::native_slots {

// The paths of a game's recovery files, in which the engine keeps an unfinished round.
struct RecoveryAssetConfiguration {
  std::string LegacyRecoveryFilename;
  std::string LegacyRetriesFilename;
  std::string RecoveryFilename;
  std::string RetriesFilename;
};

// Gets rid of a game's recovery files when the engine could not resume the round.
class RecoveryAssetService final : public Object {
 public:
  // Older engines wrote their files to the legacy folder.
  explicit RecoveryAssetService(std::string legacyFolder) : _legacyFolder(std::move(legacyFolder)) {}

  bool IsEnabled = false;  // whether the backend wants the file

  void Configure(int gameId, const std::string& internalName, const std::string& mathVariant,
                 const std::string& recoveryFolder);
  // Uploads the current file, then deletes all of them. Does not wait for the upload.
  void ReportRecoveryFailed();

 private:
  void SendToServer();
  Task<> Upload(std::vector<std::uint8_t> file);
  void DeleteFile(const std::string& path) const;

  template <class... Args>
  void Log(slots::LogLevel level, std::string_view message, const Args&... args) const {
    _logger.LogFormat("RecoveryAssetService", level, message, args...);
  }

  api::tolvar::ITolvarApi& _api = Inject<api::tolvar::ITolvarApi>();
  slots::SlotGameLogger& _logger = Inject<slots::SlotGameLogger>();
  const std::string _legacyFolder;
  std::string _internalName;
  RecoveryAssetConfiguration _files;
};

class RecoveryAssetServiceFactory final : public Object {
 public:
  explicit RecoveryAssetServiceFactory(std::string legacyFolder) : _legacyFolder(std::move(legacyFolder)) {}

  std::shared_ptr<RecoveryAssetService> Create() const;

 private:
  const std::string _legacyFolder;
  Container& _container = Inject<Container>();
  slots::IClientDataProvider& _clientDataProvider = Inject<slots::IClientDataProvider>();
};

}  // namespace qs::native_slots
