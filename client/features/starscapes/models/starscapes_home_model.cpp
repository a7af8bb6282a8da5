/*
 * Loads the star map into StarscapesData, which the other models share, and then puts back the
 * explored marks that are kept in the persistent store. Startup does the first load, and only
 * after a success starts the seasonal and themed models. CatchUp refreshes everything later, or
 * runs Startup again if the map was never loaded. The questions about sectors are answered from
 * the shared data, so they depend on a finished load.
 */
#include "client/features/starscapes/models/starscapes_home_model.h"

#include <algorithm>
#include <string>

#include "api/starscapes/client.h"
#include "client/core/app/persistent_store_model.h"
#include "client/features/account/user_flags_model.h"
#include "client/features/starscapes/models/starscapes_provider_model.h"
#include "client/features/starscapes/models/starscapes_sector_model.h"
#include "client/features/starscapes/models/starscapes_temporal_constellations_model.h"
#include "client/features/starscapes/starscapes_extensions.h"

namespace qs::starscapes {
namespace {

// Sector 7 gives "SectorExplored_7". The keys outlive the run, so another prefix would lose the
// marks already stored.
std::string KeyOf(const Sector& sector) { return "SectorExplored_" + std::to_string(sector.Id()); }
std::string KeyOf(const TemporalConstellation& constellation) {
  return "SeasonConstellationExplored_" + std::to_string(constellation.Id());
}

}  // namespace

void StarscapesHomeModel::Reset() {
  _isInitialised.Set(false);
  _isRanksViewOpen = false;
}

bool StarscapesHomeModel::IsV2Available() const { return _provider.IsV2Available(); }

bool StarscapesHomeModel::IsHomeSectorCompleted() const {
  return StarscapesExtensions::IsBeginnerSectorCompleted(Sectors());
}

bool StarscapesHomeModel::AreGemsSufficient() const {
  // False as long as no sectors are loaded.
  return std::ranges::any_of(Sectors(), [](const auto& sector) { return sector->AreGemsSufficient(); });
}

bool StarscapesHomeModel::IsStarscapesLinearProgressCopied() const {
  return _userFlags.GetFlag("starscapes_nonlinear_v1_progress_copied", false);
}

Task<> StarscapesHomeModel::Startup() {
  if (!_provider.IsFeatureEnabled() || !IsV2Available()) co_return;
  try {
    co_await LoadHome(/*includeSeasonalConstellation=*/false);
  } catch (const OperationCancelledException&) {
    // A cancellation goes on to the caller. Any other failure ends here, and CatchUp can try
    // again.
    throw;
  } catch (...) {
    _isInitialised.Set(false);
    co_return;
  }
  // Comes after the load, because StarscapesOverviewModel asks for AreGemsSufficient as soon as
  // this turns true.
  _isInitialised.Set(true);
  _seasonal.InitialiseStarscapes();
  _themed.InitialiseStarscapes();
}

Task<> StarscapesHomeModel::LoadHome(bool includeSeasonalConstellation) {
  _data.Update(*co_await _api.StarscapesV2Get(includeSeasonalConstellation));
  // Must follow the update, because it marks the records that the update left in the data.
  RestoreExploredMarks();
}

void StarscapesHomeModel::ReloadHome() { Reload().Ignore(); }

Task<> StarscapesHomeModel::Reload() {
  co_await LoadHome(/*includeSeasonalConstellation=*/true);
  HomeReloaded();
}

Task<> StarscapesHomeModel::CatchUp() {
  if (!_isInitialised.Value()) co_return co_await Startup();
  // The home comes last, so HomeReloaded is raised when the open sector and both lists are up to
  // date. If one step throws, the later ones and the event are skipped.
  co_await _openSector.Reload();
  co_await _seasonal.LoadTemporalConstellations();
  co_await _themed.LoadTemporalConstellations();
  co_await Reload();
}

void StarscapesHomeModel::RestoreExploredMarks() {
  for (const auto& sector : Sectors()) {
    // A stored key alone is not enough: the sector must also be completed.
    if (sector->IsCompleted() && _store.ContainsKey(KeyOf(*sector))) sector->SetExploredAnimationSeen();
  }
  // Either can be null if there is no current constellation.
  for (const auto& current : {_seasonal.CurrentConstellation(), _themed.CurrentConstellation()}) {
    if (current && _store.ContainsKey(KeyOf(*current))) current->SetExploredAnimationSeen();
  }
}

std::shared_ptr<Sector> StarscapesHomeModel::GetNextSector(const std::shared_ptr<Sector>& current) const {
  if (!_isInitialised.Value() || !IsHomeSectorCompleted()) return nullptr;
  return StarscapesExtensions::GetNextSector(Sectors(), current);
}

std::shared_ptr<Sector> StarscapesHomeModel::GetPreviousSector(const std::shared_ptr<Sector>& current) const {
  if (!_isInitialised.Value() || !IsHomeSectorCompleted()) return nullptr;
  return StarscapesExtensions::GetPreviousSector(Sectors(), current);
}

void StarscapesHomeModel::SetFirstTimeExploredAnimationSeen(Sector& sector) {
  sector.SetExploredAnimationSeen();
  // Only the presence of the key is checked later, so the key also serves as the value.
  _store.AddOrUpdateKeyAndValue(KeyOf(sector), KeyOf(sector));
}

void StarscapesHomeModel::SetFirstTimeExploredAnimationSeen(TemporalConstellation& constellation) {
  constellation.SetExploredAnimationSeen();
  _store.AddOrUpdateKeyAndValue(KeyOf(constellation), KeyOf(constellation));
}

}  // namespace qs::starscapes
