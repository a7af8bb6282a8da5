#pragma once

#include <memory>

#include "client/features/starscapes/data/sector.h"

namespace qs::starscapes {

struct StarscapesExtensions {
  // The sector that the player explores first.
  static bool IsHomeSector(const Sector& sector) { return sector.Shape() == "home"; }
  static bool IsClassicSector(const Sector& sector) { return sector.Shape() == "classic"; }
  static std::shared_ptr<Sector> GetHomeSector(const SectorList& sectors);
  static bool IsBeginnerSectorCompleted(const SectorList& sectors);

  // The neighbours in a circle; the first sector if this one isn't in the list. Null for an empty list.
  static std::shared_ptr<Sector> GetNextSector(const SectorList& sectors, const std::shared_ptr<Sector>& current);
  static std::shared_ptr<Sector> GetPreviousSector(const SectorList& sectors, const std::shared_ptr<Sector>& current);

  // The first incomplete star, or null.
  static std::shared_ptr<Star> GetNextAvailableStar(const Constellation& constellation);
  // By the stars' own counts; 0 without planets.
  static float GetPlanetProgress(const Constellation& constellation);
  // By the planets themselves; 1 without planets.
  static float GetCompletionPercentage(const Constellation& constellation);
};

}  // namespace qs::starscapes
