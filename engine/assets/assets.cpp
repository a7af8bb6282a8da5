/*
 * Finds assets across the open bundles and the built-in one, and opens, creates and cleans up
 * bundles. Callers own the bundles they open: only weak pointers are kept here, so a bundle leaves
 * the search once its last owner lets go. Searches and clean-ups go through Bundles, which holds
 * each bundle alive while it is being visited.
 */
#include "engine/assets/assets.h"

#include <atomic>

#include "base/task_threading.h"
#include "engine/assets/bundle_content.h"
#include "engine/assets/bundle_reader.h"
#include "engine/assets/grown.h"
#include "engine/engine.h"
#include "engine/files/files.h"
#include "engine/files/folders.h"
#include "engine/files/path.h"
#include "engine/graphics/texture.h"
#include "engine/log/engine_log.h"
#include "engine/media/audio_clip.h"
#include "engine/platform.h"
#include "engine/waits.h"

namespace qs {
namespace {

void ReportUnreadable(const std::string& path, const Exception& failure) {
  WriteToEngineLog(LogKind::Error, "Failed to read data for the AssetBundle " + path + ": " + failure.Message());
}

}  // namespace

Assets& Assets::Current() { return Engine::Current().Get<Assets>(); }

Bundle& Assets::BuiltIn() {
  if (!_builtIn) {
    const std::string folder = JoinPath(Platform::Get<Folders>().InstalledData, "Resources");
    const bool isThere = Platform::Get<IFiles>().IsFolder(folder);
    // Without the folder the bundle has no content and starts empty, but assets can still be added
    // to it.
    _builtIn = Make<Bundle>(folder, isThere ? std::make_unique<FolderContent>(folder) : nullptr);
  }
  return *_builtIn;
}

std::shared_ptr<Bundle> Assets::Open(const std::string& path, std::uint32_t checksum) {
  try {
    std::atomic<float> share = 0;
    return Keep(ReadBundle(path, checksum, share));
  } catch (const Exception& failure) {
    ReportUnreadable(path, failure);
    return nullptr;
  }
}

Task<std::shared_ptr<Bundle>> Assets::OpenAsync(std::string path, std::uint32_t checksum, Bundle::Progress progress,
                                                CancellationToken token) {
  try {
    // Shared with the reading task, which can outlive this coroutine when the token cancels a
    // wait; the path is captured by value for the same reason.
    const auto share = std::make_shared<std::atomic<float>>(0);
    const auto read = [path, checksum, share] { return ReadBundle(path, checksum, *share); };
    const auto reading = TaskThreading::RunOnThreadPool(read, token);
    // Waits at least one frame, even if the bundle is read at once.
    do {
      co_await NextFrame(token);
      if (progress) progress(*share);
    } while (!reading.IsDone());
    auto bundle = Keep(co_await reading);
    if (progress) progress(1);
    co_return bundle;
  } catch (const OperationCancelledException&) {
    // Cancellation reaches the caller as an exception, while other failures are logged and give
    // null.
    throw;
  } catch (const Exception& failure) {
    ReportUnreadable(path, failure);
  }
  co_return nullptr;
}

std::shared_ptr<Bundle> Assets::Create(std::string name) { return Keep(Make<Bundle>(std::move(name))); }

std::shared_ptr<Bundle> Assets::Keep(std::shared_ptr<Bundle> bundle) {
  std::erase_if(_opened, [](const auto& each) { return each.expired(); });
  _opened.push_back(bundle);
  return bundle;
}

std::vector<std::shared_ptr<Bundle>> Assets::Bundles() {
  std::vector<std::shared_ptr<Bundle>> all;
  for (const auto& each : _opened) {
    if (auto bundle = each.lock()) all.push_back(std::move(bundle));
  }
  // Called for its side effect: it creates _builtIn, which would otherwise still be null on the
  // next line.
  BuiltIn();
  all.push_back(_builtIn);
  return all;
}

std::shared_ptr<Object> Assets::FindAsset(std::string_view name, const AssetType& type) {
  for (const auto& each : Bundles()) {
    // A bundle that lacks the asset, or has it under an unfitting type, gives null and the search
    // goes on. An asset that fails to load throws, which ends the search.
    if (auto found = each->Load(name, type)) return found;
  }
  return nullptr;
}

std::shared_ptr<Object> Assets::LoadOrGrow(const std::string& name, const AssetType& type) {
  if (auto found = FindAsset(name, type)) return found;
  // The type must be that of a DataAsset class, as Data is null for others. For "rules/daily" the
  // record is named "daily" but added under the full path, where the next call finds it. Added
  // assets have no kind, so DropUnused keeps them.
  auto grown = GrowData(*type.Data, FileNameOf(name));
  BuiltIn().Add(name, grown);
  return grown;
}

void Assets::Unload(Object& asset) {
  if (dynamic_cast<GameObject*>(&asset) || dynamic_cast<Component*>(&asset)) return;
  // Keeps the asset alive until DestroyAsset is done, as a bundle may hold the last other
  // reference.
  const auto alive = Self(&asset);
  for (const auto& each : Bundles()) each->Drop(asset);
  DestroyAsset(asset);
}

Task<> Assets::UnloadUnused() {
  // Dropping an asset can leave the assets it held unused, so repeat until nothing is dropped.
  for (bool anyDropped = true; anyDropped;) {
    co_await NextFrame();
    anyDropped = false;
    // Suppose only a material holds a texture whose slot comes first. The first pass skips the
    // texture and drops the material, the second drops the texture, and the third drops nothing
    // and ends the loop. The |= makes sure that no bundle is skipped after a hit.
    for (const auto& each : Bundles()) anyDropped |= each->DropUnused();
  }
  co_await NextFrame();
}

void DestroyAsset(Object& asset) {
  // Assets of other types fail both casts and are left as they are.
  if (auto* texture = dynamic_cast<Texture*>(&asset)) texture->Destroy();
  if (auto* sound = dynamic_cast<AudioClip*>(&asset)) sound->Destroy();
}

}  // namespace qs
