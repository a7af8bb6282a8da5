#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>

#include "base/cancellation.h"
#include "base/task.h"
#include "client/features/lobby/strip/impl/strip_layout.h"
#include "client/features/lobby/strip/impl/strip_services.h"
#include "engine/scene/game_object.h"

namespace qs::lobby {

class GameTileGroupConfiguration;
class GameTilesContainer;
class JackpotBarView;

// Loads and places the headers of the strip's tile groups.
class StripGroups final : public Object {
 public:
  using ConfigurationPtr = std::shared_ptr<GameTileGroupConfiguration>;

  // The fallback may be null. The token ends all loading.
  StripGroups(GameTilesContainer& container, StripServices services, const StripMetrics& metrics,
              ConfigurationPtr fallback, CancellationToken token);

  // Moves the group's header to x, or starts to create it. Groups with the same asset id get only one header.
  void Place(const SubcategoryPtr& group, int x);
  // Activates the headers near the viewport, and deactivates the others.
  void UpdateVisibleTileGroupsInViewport();

  // Never fails: returns the fallback if the group's own configuration cannot be loaded.
  Task<ConfigurationPtr> LoadConfiguration(std::string assetId);
  // Null if the group has no header yet, or if its header has no bar.
  JackpotBarView* SharedJackpotBarOf(const SubcategoryPtr& group) const;

 private:
  struct Header {
    SubcategoryPtr Group;  // as of the latest layout, since a game update replaces these objects
    int X = 0;
    Handle<GameObject> Instance;  // null while it loads
  };

  Task<> CreateHeader(SubcategoryPtr group);
  // Null if the current skin has no usable replacement for this template.
  std::shared_ptr<GameObject> FindSkin(const std::string& assetId, const GameObject& original) const;

  const Handle<GameTilesContainer> _container;
  const StripServices _services;
  const StripMetrics _metrics;
  const ConfigurationPtr _fallback;
  const CancellationToken _token;
  std::map<int, Header> _headers;  // by subcategory id
  std::set<std::string> _requestedAssetIds;
  // By asset id. They are kept because each tile that scrolls into view asks for one.
  std::map<std::string, ConfigurationPtr> _configurations;
};

}  // namespace qs::lobby
