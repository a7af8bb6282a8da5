#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "base/cancellation.h"
#include "base/task.h"
#include "engine/assets/asset_type.h"

namespace qs {

class BundleContent;
struct AssetEntry;

// Assets that are loaded and unloaded together: a folder, or a zip or tar file, with the list "assets.json" in it. An
// item of the list is a file path, or an object with more detail:
//   {"path": "Assets/Popups/Offer.json", "file": "offer.json"}                      another file than the path says
//   {"path": "Credentials.json", "type": "text"}                                    another kind than the path says
//   {"path": "Assets/Popups/Info.json", "type": "skeleton", "value": "InfoView"}    no file at all
// A bundle without a list holds all its files. In such a bundle, "Icons.asset.skeleton", which contains a class name in
// quotes, stands in for "Icons.asset".
//
// A loaded asset is cached, and all callers share it, until it is unloaded.
class Bundle final : public Object {
 public:
  // The most assets in a chain of references, across bundles. Loading and destroying a chain take stack for each of
  // its assets, so one that starts a longer chain cannot be loaded.
  static constexpr int kMaxChainLength = 32;

  // Without content the bundle is empty. Throws TemplateException for an invalid asset list.
  explicit Bundle(std::string path, std::unique_ptr<BundleContent> content = nullptr);
  ~Bundle() override;

  const std::string& Path() const { return _path; }
  // In lower case, in the order of the list.
  std::vector<std::string> AssetPaths() const;
  bool Contains(std::string_view name) const;

  // Loads by path or file name, with or without the extension, ignoring case. Returns null if the asset is missing or
  // has another type. Throws TemplateException, naming the file and the location in it, if the asset is unreadable.
  template <class T>
  std::shared_ptr<T> Load(std::string_view name) {
    return AsAsset<T>(Load(name, AssetType::Of<T>()));
  }
  std::shared_ptr<Object> Load(std::string_view name, const AssetType& type);

  // LoadAsync is like Load, but completes on the next frame, or later if the asset refers to much that is not loaded
  // yet. Progress ends with 1.
  using Progress = std::function<void(float)>;
  template <class T>
  Task<std::shared_ptr<T>> LoadAsync(std::string name, Progress progress = {}, CancellationToken token = {}) {
    co_return AsAsset<T>(
        co_await LoadAsync(std::move(name), AssetType::Of<T>(), std::move(progress), std::move(token)));
  }
  Task<std::shared_ptr<Object>> LoadAsync(std::string name, AssetType type, Progress progress, CancellationToken token);

  // Loads the templates and records to which an asset refers, a few in each frame, so that Load has little left to do.
  // Completes at once if they are few. Ignores what is missing or unreadable.
  Task<> LoadReferences(std::string name, CancellationToken token = {});

  // Adds an asset that exists already.
  void Add(std::string path, std::shared_ptr<Object> asset);

  // Releases all assets. Those still referenced elsewhere stay usable, unless `withObjects` destroys them.
  void Unload(bool withObjects);
  bool IsUnloaded() const { return _isUnloaded; }

  // Drops one asset, or all that only the bundle references; the next request loads them again. Returns false if
  // nothing was dropped.
  bool Drop(const Object& asset);
  bool DropUnused();

 private:
  struct Slot;
  class References;

  void AddSlot(std::shared_ptr<Slot> slot);
  std::shared_ptr<Object> Get(Slot& slot);
  void Forget(Slot& slot);
  std::shared_ptr<Object> Make(Slot& slot);

  std::string _path;
  std::unique_ptr<BundleContent> _content;
  std::vector<std::shared_ptr<Slot>> _slots;
  std::unordered_map<std::string, std::vector<std::shared_ptr<Slot>>> _byName;
  int _objects = 0;  // of the loaded templates
  bool _isUnloaded = false;
};

}  // namespace qs
