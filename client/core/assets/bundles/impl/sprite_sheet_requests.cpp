/*
 * Matches the engine's requests for late-bound sprite sheets with the sheets themselves. The
 * watcher hears the engine's event and registers its callback with the repository, which keeps one
 * request per sheet and resolved bundle. The sheet reaches the same request through SetResult, and
 * HandOver runs after either arrival.
 */
#include "client/core/assets/bundles/impl/sprite_sheet_requests.h"

#include <utility>

#include "client/core/assets/bundles/impl/sprite_sheet_resolver.h"
#include "engine/engine.h"

namespace qs::assets {

void SpriteSheetRequest::SetCallback(LateSprites::UseSheet callback) {
  _callback = std::move(callback);
  HandOver();
}

void SpriteSheetRequest::SetResult(std::shared_ptr<SpriteSheet> sheet) {
  _sheet = std::move(sheet);
  HandOver();
}

void SpriteSheetRequest::SetException(std::exception_ptr failure) {
  Outcome().Ignore();  // the asset's load reports the same failure
  _outcome.TrySetException(std::move(failure));
}

// Returns early until both halves are there, so the second arrival makes the call. The sheet is
// kept, so a callback that is set later gets it at once.
void SpriteSheetRequest::HandOver() {
  if (!_callback || !_sheet) return;
  const LateSprites::UseSheet callback = _callback;  // a copy, since the call may set another callback
  callback(_sheet);
  _outcome.TrySetResult();
}

std::shared_ptr<SpriteSheetRequest> RegularSpriteSheetRequestRepository::TryGetSpriteSheetRequest(
    const std::string& sheetName) {
  const auto bundleName = _resolver.ResolveSpriteSheetBundle(sheetName);
  if (!bundleName) return nullptr;
  // The lookup inserts an empty pointer for a new key, and the next line must fill it.
  auto& request = _requests[{sheetName, *bundleName}];
  if (!request) request = std::make_shared<SpriteSheetRequest>();
  return request;
}

void RegularSpriteSheetRequestRepository::RegisterSpriteSheetCallback(const std::string& sheetName,
                                                                      const LateSprites::UseSheet& callback) {
  if (const auto request = TryGetSpriteSheetRequest(sheetName)) request->SetCallback(callback);
}

void RegularSpriteSheetRequestRepository::RemoveSpriteSheet(const AssetKey& sheet) {
  // The request leaves the map before its outcome is cancelled, so whoever asks afterwards gets a
  // new one.
  if (const auto removed = _requests.extract(sheet)) removed.mapped()->Dispose();
}

void RegularSpriteSheetRequestRepository::RemoveSpriteSheets(const std::string& bundleName) {
  // Iterates over a copy, since RemoveSpriteSheet erases from the map.
  for (const auto& [sheet, request] : std::map(_requests)) {
    if (sheet.BundleName == bundleName) RemoveSpriteSheet(sheet);
  }
}

void RegularSpriteSheetRequestRepository::Dispose() {
  for (const auto& [sheet, request] : std::exchange(_requests, {})) request->Dispose();
}

SpriteSheetRequestWatcher::SpriteSheetRequestWatcher() {
  Engine::Current().Get<LateSprites>().SheetRequested += {this, &SpriteSheetRequestWatcher::OnRequested};
}

void SpriteSheetRequestWatcher::OnRequested(const std::string& sheetName, const LateSprites::UseSheet& callback) {
  _requests.RegisterSpriteSheetCallback(sheetName, callback);
}

}  // namespace qs::assets
