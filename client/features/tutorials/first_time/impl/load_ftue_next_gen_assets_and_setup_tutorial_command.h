#pragma once

#include "base/container.h"
#include "base/progress/progress_sink.h"
#include "base/task.h"

namespace qs::assets {
class IAssetBundlesProviderModel;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::lobby {
class ILobbyTilesProvider;
}
namespace qs::marketing {
class IDeepLinkRedirectModel;
}

namespace qs::tutorials {

class FtueNextGenModel;

// Prepares the lobby for a new player, or for one who isn't led by the first-time experience. Never fails.
class LoadFtueNextGenAssetsAndSetupTutorialCommand final : public Object {
 public:
  LoadFtueNextGenAssetsAndSetupTutorialCommand();
  Task<> Execute(ProgressSink progress);

 private:
  Task<> LoadBundle(ProgressSink progress);

  assets::IAssetBundlesProviderModel& _bundles = Inject<assets::IAssetBundlesProviderModel>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  FtueNextGenModel& _ftue = Inject<FtueNextGenModel>();
  lobby::ILobbyTilesProvider& _tiles = Inject<lobby::ILobbyTilesProvider>();
  marketing::IDeepLinkRedirectModel& _deepLinks = Inject<marketing::IDeepLinkRedirectModel>();
};

}  // namespace qs::tutorials
