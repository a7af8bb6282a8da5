#pragma once

#include <memory>
#include <string>

#include "base/cancellation.h"
#include "base/task.h"

namespace qs {
class GameObject;
}

namespace qs::collectables {

// Where a prestige trophy is shown. Each place has a picture of its own; other trophies always use None.
enum class PrestigeTrophyVariant { None, TrophiesPanel, SetComplete, Showcase };

// The templates of the trophies and their panels. A getter returns null if its bundle is not loaded or lacks the
// template.
class ICollectablesViewAssetsManager {
 public:
  using Template = std::shared_ptr<GameObject>;

  virtual ~ICollectablesViewAssetsManager() = default;

  virtual Task<> LoadCollectablesGeneralBundle(CancellationToken cancellation) = 0;
  // Loads the trophies of the active season, and of those in which the player has won some.
  virtual Task<> LoadCollectablesTrophiesBundle(CancellationToken cancellation) = 0;
  virtual void UnloadCollectablesTrophiesSeasonBundles() = 0;

  virtual Template GetNewSeasonTrophiesPanelAsset() = 0;
  virtual Template GetLoadingSeasonTrophiesPanel() = 0;
  virtual Template GetSeasonTrophiesPanelAsset(const std::string& season) = 0;
  virtual Template GetTrophyAsset(const std::string& season, const std::string& rarity,
                                  PrestigeTrophyVariant variant) = 0;
  virtual Template GetSeasonLogoAsset(const std::string& season) = 0;
};

}  // namespace qs::collectables
