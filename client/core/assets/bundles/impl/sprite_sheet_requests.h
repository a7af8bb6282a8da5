#pragma once

#include <exception>
#include <map>
#include <memory>
#include <string>

#include "base/completion_source.h"
#include "base/container.h"
#include "client/core/assets/bundles/asset_location.h"
#include "client/core/wiring/model.h"
#include "engine/assets/late_sprites.h"

namespace qs::assets {

class ISpriteSheetResolver;

// Brings together the engine's callback for a sheet and the loaded sheet, whichever arrives first.
class SpriteSheetRequest final {
 public:
  // Ends once: when the callback has received the sheet, when the load has failed, or on Dispose.
  Task<> Outcome() const { return _outcome.GetTask(); }

  void SetCallback(LateSprites::UseSheet callback);
  void SetResult(std::shared_ptr<SpriteSheet> sheet);
  void SetException(std::exception_ptr failure);
  void Dispose() { _outcome.TrySetCancelled(); }

 private:
  void HandOver();

  CompletionSource<> _outcome;
  LateSprites::UseSheet _callback;
  std::shared_ptr<SpriteSheet> _sheet;
};

class RegularSpriteSheetRequestRepository final : public Object, public IDisposable {
 public:
  using Interfaces = TypeList<IDisposable>;

  // Creates the request if there is none. Null if the sheet's bundle is unknown.
  std::shared_ptr<SpriteSheetRequest> TryGetSpriteSheetRequest(const std::string& sheetName);
  void RegisterSpriteSheetCallback(const std::string& sheetName, const LateSprites::UseSheet& callback);
  void RemoveSpriteSheet(const AssetKey& sheet);
  void RemoveSpriteSheets(const std::string& bundleName);

  void Dispose() override;

 private:
  std::map<AssetKey, std::shared_ptr<SpriteSheetRequest>> _requests;
  ISpriteSheetResolver& _resolver = Inject<ISpriteSheetResolver>();
};

// Passes the engine's requests for sheets to the repository.
class SpriteSheetRequestWatcher final : public Object, public IDisposable {
 public:
  using Interfaces = TypeList<IDisposable>;

  SpriteSheetRequestWatcher();
  void Dispose() override { Retire(); }

 private:
  void OnRequested(const std::string& sheetName, const LateSprites::UseSheet& callback);

  RegularSpriteSheetRequestRepository& _requests = Inject<RegularSpriteSheetRequestRepository>();
};

}  // namespace qs::assets
