#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/callback.h"
#include "client/core/assets/bundles/asset_source.h"

namespace qs::assets {

class IAssetSourceRegistrar {
 public:
  virtual ~IAssetSourceRegistrar() = default;

  // A source that differs from the registered one of its name is not stored; it raises a conflict instead.
  virtual void AddSources(const AssetSources& sources) = 0;
  // Both remove by name, and ignore names that are not registered.
  virtual void RemoveSources(const AssetSources& sources) = 0;
  virtual void RemoveSources(const std::vector<std::string>& names) = 0;
};

class IAssetSourceReader {
 public:
  virtual ~IAssetSourceReader() = default;

  // Returns null if the name is not registered, or if its source is of another kind.
  template <class Kind = AssetSource>
  std::shared_ptr<const Kind> TryGetSource(const std::string& name) const {
    return std::dynamic_pointer_cast<const Kind>(FindSource(name));
  }
  // In the order of registration.
  virtual AssetSources GetAllSources() const = 0;

 private:
  virtual AssetSourcePtr FindSource(const std::string& name) const = 0;
};

// The sources of all bundles that can be fetched, by name.
class IAssetSourceRepository : public IAssetSourceRegistrar, public IAssetSourceReader {};

// Two different sources with one name. The conflict is pending until it is accepted or rejected.
class IAssetSourceConflict {
 public:
  virtual ~IAssetSourceConflict() = default;

  virtual const AssetSourcePtr& CurrentSource() const = 0;
  virtual const AssetSourcePtr& NewSource() const = 0;
  // True after any of the three calls below. Later listeners are then not called.
  virtual bool IsHandled() const = 0;

  virtual void AcceptNew() = 0;
  virtual void Postpone() = 0;
  virtual void RejectNew() = 0;
};

class IAssetSourceConflictHandler {
 public:
  using Listener = Callback<const std::shared_ptr<IAssetSourceConflict>&>;

  virtual ~IAssetSourceConflictHandler() = default;

  // Oldest first, including postponed ones.
  virtual std::vector<std::shared_ptr<IAssetSourceConflict>> PendingConflicts() const = 0;
  virtual void AddConflictListener(Listener listener) = 0;
  virtual void RemoveConflictListener(const Listener& listener) = 0;
};

}  // namespace qs::assets
