/*
 * Joins a sector's constellations with their places in the layout and works out which of them the
 * player may see. The constructor collects the placed ones, then FindStatuses spreads outwards
 * from the complete ones along the dependencies. The queries read the stored list, and the
 * pointers and lines they return refer into it, so these hold only while the map is neither
 * destroyed nor assigned anew.
 */
#include "client/features/starscapes/sector/ui/sector_map.h"

#include <algorithm>

#include "base/log/log.h"
#include "client/features/starscapes/assets/starscapes_stars_config.h"

namespace qs::starscapes {

using enum ConstellationItemStatus;

namespace {

constexpr int kLockedSteps = 2;  // how far beyond the available constellations the player can see

std::optional<Vector2> PlaceOf(const Constellation& constellation, const StarscapesStarsConfig& layout) {
  for (const auto& each : layout.ConstellationDependencies) {
    if (each->AdminId == constellation.Id()) return *each->Position;
  }
  return std::nullopt;
}

}  // namespace

SectorMap::SectorMap(const Sector& sector, const StarscapesStarsConfig& layout, float bottom) {
  for (const auto& each : sector.Constellations()) {
    if (const auto place = PlaceOf(*each, layout)) {
      _items.push_back({each, each->IsCompleted() ? Complete : Hidden, *place + Vector2{0, bottom}});
    } else {
      Log::Warn(&sector, "Starscapse-Nonlinear Missing positions in Local Config for Constellation ID:{0}", each->Id());
    }
  }
  // Comes after the last push_back, because FindStatuses works with pointers into the list, which
  // growth would invalidate.
  if (!_items.empty()) FindStatuses(sector.Constellations().front()->Id());
}

// In a chain A, B, C, D, E with only A complete, B becomes available, C and D become locked, and E
// stays hidden.
void SectorMap::FindStatuses(int firstConstellationId) {
  std::vector<ConstellationItemData*> complete;
  for (auto& each : _items) {
    if (each.Status == Complete) complete.push_back(&each);
  }
  auto reached = DependentsOf(complete);
  // The sector's first constellation is open without a complete one before it. If it has no place,
  // the front item is a different one and isn't opened this way.
  if (_items.front().Constellation->Id() == firstConstellationId) reached.push_back(&_items.front());
  std::erase_if(reached, [](const auto* each) { return each->Status == Complete; });
  for (auto* each : reached) each->Status = Available;

  for (int step = 0; step < kLockedSteps; ++step) {
    reached = DependentsOf(reached);
    // Statuses already given are kept, so a loop or a second way to an available constellation
    // can't lock it.
    std::erase_if(reached, [](const auto* each) { return each->Status != Hidden; });
    for (auto* each : reached) each->Status = Locked;
  }
}

std::vector<ConstellationItemData*> SectorMap::DependentsOf(const std::vector<ConstellationItemData*>& items) {
  std::vector<ConstellationItemData*> dependents;
  for (const auto* item : items) {
    // The dependencies are read as the IDs of the constellations that come next. One reached from
    // two sides is listed twice, which does no harm, as it gets the same status both times.
    for (const int id : item->Constellation->Dependencies()) {
      if (const auto* each = Find(id)) dependents.push_back(&_items[each - _items.data()]);
    }
  }
  return dependents;
}

const ConstellationItemData* SectorMap::Find(int constellationId) const {
  const auto found =
      std::ranges::find_if(_items, [&](const auto& each) { return each.Constellation->Id() == constellationId; });
  return found == _items.end() ? nullptr : &*found;
}

std::vector<SectorMap::Line> SectorMap::Lines() const {
  std::vector<Line> lines;
  for (const auto& from : _items) {
    for (const int id : from.Constellation->Dependencies()) {
      if (const auto* to = Find(id)) lines.push_back({from, *to});
    }
  }
  return lines;
}

Vector2 SectorMap::ContentSize(float widthPadding, float heightPadding) const {
  float width = 0;
  // Optional, so that visible constellations that all lie below 0 give a negative height, not 0.
  // Visible ones at 200 and 500, a hidden one at 900 and a padding of 100 give 600.
  std::optional<float> height;
  for (const auto& each : _items) {
    width = std::max(width, each.Position.X);
    if (each.Status != Hidden) height = std::max(height.value_or(each.Position.Y), each.Position.Y);
  }
  return {width + 2 * widthPadding, height.value_or(0) + heightPadding};
}

const ConstellationItemData* SectorMap::NextToPlay(bool isSectorCompleted) const {
  if (!isSectorCompleted) return Lowest(Available);
  return _items.empty() ? nullptr : &_items.back();
}

const ConstellationItemData* SectorMap::Lowest(ConstellationItemStatus status) const {
  const ConstellationItemData* lowest = nullptr;
  for (const auto& each : _items) {
    // At equal heights the one that comes earlier in the sector's order wins.
    if (each.Status == status && (!lowest || each.Position.Y < lowest->Position.Y)) lowest = &each;
  }
  return lowest;
}

float SectorMap::Top() const {
  float top = 0;
  for (const auto& each : _items) top = std::max(top, each.Position.Y);
  return top;
}

}  // namespace qs::starscapes
