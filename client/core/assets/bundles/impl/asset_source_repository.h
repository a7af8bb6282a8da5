/*
 * Declares one object that acts as registry, reader and conflict handler for asset sources, so
 * that these views share the same state. A name has one active source in _sources, while a rival
 * for that name waits in _pendingConflicts until it is accepted or rejected.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/container.h"
#include "base/ordered_map.h"
#include "client/core/assets/bundles/asset_source_repository.h"
#include "client/core/wiring/model.h"

namespace qs::assets {

class AssetSourceRepository final : public Object,
                                    public IAssetSourceRepository,
                                    public IAssetSourceConflictHandler,
                                    public IDisposable {
 public:
  using Interfaces = TypeList<IAssetSourceRepository, IAssetSourceRegistrar, IAssetSourceReader,
                              IAssetSourceConflictHandler, IDisposable>;

  void AddSources(const AssetSources& sources) override;
  void RemoveSources(const AssetSources& sources) override;
  void RemoveSources(const std::vector<std::string>& names) override;
  AssetSources GetAllSources() const override;

  // Returns a copy, so a caller can decide conflicts while looping over the result, although each
  // decision shortens the list itself.
  std::vector<std::shared_ptr<IAssetSourceConflict>> PendingConflicts() const override { return _pendingConflicts; }
  void AddConflictListener(Listener listener) override;
  void RemoveConflictListener(const Listener& listener) override;

  void Dispose() override;

 private:
  // Null if no source has this name.
  AssetSourcePtr FindSource(const std::string& name) const override;
  void RaiseConflict(AssetSourcePtr current, AssetSourcePtr clashing);
  void OnDecided(const IAssetSourceConflict& conflict, bool isAccepted);

  OrderedMap<std::string, AssetSourcePtr> _sources;
  // Called in the order they were added, until one of them marks the conflict as handled.
  std::vector<Listener> _conflictListeners;
  std::vector<std::shared_ptr<IAssetSourceConflict>> _pendingConflicts;
};

}  // namespace qs::assets
