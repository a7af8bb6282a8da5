/*
 * Answers the engine's sprite sheet requests through the asset bundles service of
 * ApplicationFacade. Requests that arrive before the facade is initialised wait in a queue, which
 * is then worked off in order of arrival; later ones are executed at once.
 */
#include "client/boot/impl/sprite_sheet_manager.h"

#include "base/log/log.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/core/utils/engine/application_facade.h"
#include "engine/engine.h"

namespace qs::app {

QsSpriteSheetManager::QsSpriteSheetManager(Engine& engine) {
  utils::ApplicationFacade::Initialised += {this, &QsSpriteSheetManager::OnFacadeInitialised};
  engine.Get<LateSprites>().SheetRequested += {this, &QsSpriteSheetManager::OnRequested};
}

void QsSpriteSheetManager::OnRequested(const std::string& name, const LateSprites::UseSheet& callback) {
  SpriteSheetRequest request{name, callback};
  if (_applicationFacadeIsInitialised) return Execute(request);
  _spriteSheetRequests.push(std::move(request));
}

void QsSpriteSheetManager::OnFacadeInitialised() {
  // Set before the queue is drained, so a request made from within a callback is executed directly
  // and does not join the queue.
  _applicationFacadeIsInitialised = true;
  for (; !_spriteSheetRequests.empty(); _spriteSheetRequests.pop()) Execute(_spriteSheetRequests.front());
}

void QsSpriteSheetManager::Execute(const SpriteSheetRequest& request) {
  const auto& assets = utils::ApplicationFacade::Instance().AssetBundlesService;
  const auto sheet = assets ? assets->LoadAsset<SpriteSheet>(request.SpriteSheetName) : nullptr;
  // A missing service ends here too, and the callback is not called.
  if (!sheet) return Log::Warn(this, "The sprite sheet {0} was not found.", request.SpriteSheetName);
  request.Callback(sheet);
}

}  // namespace qs::app
