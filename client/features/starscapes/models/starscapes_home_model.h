#pragma once

#include <memory>

#include "base/container.h"
#include "base/task.h"
#include "client/core/wiring/model.h"
#include "client/features/starscapes/data/starscapes_data.h"
#include "client/features/starscapes/starscapes_home_model.h"

namespace qs::account {
class IUserFlagsModel;
}
namespace qs::api::starscapes {
class IStarscapesApi;
}
namespace qs::app {
class IPersistentStoreModel;
}

namespace qs::starscapes {

class StarscapesProviderModel;
class StarscapesSeasonalConstellationsModel;
class StarscapesSectorModel;
class StarscapesThemedConstellationsModel;

// Loads the star map, and answers questions about the whole of it.
class StarscapesHomeModel final : public Model, public IStarscapesHomeModel {
 public:
  void Reset() override;

  collections::IBindableProperty<bool>& IsInitialised() override { return _isInitialised; }
  bool IsV2Available() const override;
  bool IsHomeSectorCompleted() const;
  int UserStarLevel() const { return _data.StarLevel(); }
  const SectorList& Sectors() const { return _data.Sectors(); }
  bool AreGemsSufficient() const;  // for a planet in any sector
  // Whether the progress of the former star map was taken over.
  bool IsStarscapesLinearProgressCopied() const;

  bool IsStarscapesRanksViewOpen() const { return _isRanksViewOpen; }
  void SetStarscapesRanksViewOpen(bool isOpen) { _isRanksViewOpen = isOpen; }

  // The first load of a run. A failure only leaves IsInitialised false.
  Task<> Startup();
  Task<> LoadHome(bool includeSeasonalConstellation);
  // Raises HomeReloaded once it has succeeded. Does not report a failure.
  void ReloadHome();
  // Reloads the home and what the player has open, because a purchase may have succeeded unnoticed. If the first load
  // has failed, repeats that instead.
  Task<> CatchUp();
  void HandleHomeViewClosed() { HomeViewClosed(); }

  // The neighbours in a circle. Null until the first sector is completed.
  std::shared_ptr<Sector> GetNextSector(const std::shared_ptr<Sector>& current) const;
  std::shared_ptr<Sector> GetPreviousSector(const std::shared_ptr<Sector>& current) const;

  // Remembers on this device that the player saw how it was explored.
  void SetFirstTimeExploredAnimationSeen(Sector& sector);
  void SetFirstTimeExploredAnimationSeen(TemporalConstellation& constellation);

 private:
  Task<> Reload();
  void RestoreExploredMarks();

  api::starscapes::IStarscapesApi& _api = Inject<api::starscapes::IStarscapesApi>();
  StarscapesData& _data = Inject<StarscapesData>();
  StarscapesProviderModel& _provider = Inject<StarscapesProviderModel>();
  StarscapesSeasonalConstellationsModel& _seasonal = Inject<StarscapesSeasonalConstellationsModel>();
  StarscapesSectorModel& _openSector = Inject<StarscapesSectorModel>();
  StarscapesThemedConstellationsModel& _themed = Inject<StarscapesThemedConstellationsModel>();
  app::IPersistentStoreModel& _store = Inject<app::IPersistentStoreModel>();
  account::IUserFlagsModel& _userFlags = Inject<account::IUserFlagsModel>();
  collections::MutableBindableProperty<bool> _isInitialised;
  bool _isRanksViewOpen = false;
};

}  // namespace qs::starscapes
