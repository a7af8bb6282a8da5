/*
 * Answers questions about lists of sectors and about a constellation's progress, without keeping
 * any state.
 */
#include "client/features/starscapes/starscapes_extensions.h"

#include <algorithm>

namespace qs::starscapes {
namespace {

// Going back is a step of size - 1 forward, which keeps the index unsigned: of 4 sectors, index 0
// leads to (0 + 3) % 4 = 3. Sectors are matched by pointer, not by content.
std::shared_ptr<Sector> Neighbour(const SectorList& sectors, const std::shared_ptr<Sector>& current, std::size_t step) {
  // Guards the modulo against zero. It also covers GetPreviousSector, whose step wraps round to a
  // huge number for an empty list.
  if (sectors.empty()) return nullptr;
  const auto found = std::ranges::find(sectors, current);
  if (found == sectors.end()) return sectors.front();
  return sectors[(static_cast<std::size_t>(found - sectors.begin()) + step) % sectors.size()];
}

}  // namespace

std::shared_ptr<Sector> StarscapesExtensions::GetHomeSector(const SectorList& sectors) {
  const auto home = std::ranges::find_if(sectors, [](const auto& each) { return IsHomeSector(*each); });
  return home == sectors.end() ? nullptr : *home;
}

bool StarscapesExtensions::IsBeginnerSectorCompleted(const SectorList& sectors) {
  const auto home = GetHomeSector(sectors);
  // False if the list has no home sector.
  return home && home->IsCompleted();
}

std::shared_ptr<Sector> StarscapesExtensions::GetNextSector(const SectorList& sectors,
                                                            const std::shared_ptr<Sector>& current) {
  return Neighbour(sectors, current, 1);
}

std::shared_ptr<Sector> StarscapesExtensions::GetPreviousSector(const SectorList& sectors,
                                                                const std::shared_ptr<Sector>& current) {
  return Neighbour(sectors, current, sectors.size() - 1);
}

std::shared_ptr<Star> StarscapesExtensions::GetNextAvailableStar(const Constellation& constellation) {
  const auto& stars = constellation.Stars();
  const auto next = std::ranges::find(stars, StarStatus::Incomplete, [](const auto& each) { return each->Status(); });
  return next == stars.end() ? nullptr : *next;
}

float StarscapesExtensions::GetPlanetProgress(const Constellation& constellation) {
  int completed = 0;
  int total = 0;
  for (const auto& star : constellation.Stars()) {
    completed += star->CompletedPlanets();
    total += star->TotalPlanets();
  }
  // Planets are summed before dividing, so large stars weigh more: 1 of 1 and 0 of 3 give 0.25,
  // not 0.5. Without the casts the integer division would cut every fraction to 0.
  return total == 0 ? 0 : static_cast<float>(completed) / static_cast<float>(total);
}

float StarscapesExtensions::GetCompletionPercentage(const Constellation& constellation) {
  int unlocked = 0;
  int all = 0;
  for (const auto& star : constellation.Stars()) {
    for (const auto& planet : star->Planets()) {
      unlocked += planet->IsUnlocked() ? 1 : 0;
      ++all;
    }
  }
  // An empty constellation counts as complete here, whereas GetPlanetProgress gives 0 for it.
  return all == 0 ? 1 : static_cast<float>(unlocked) / static_cast<float>(all);
}

}  // namespace qs::starscapes
