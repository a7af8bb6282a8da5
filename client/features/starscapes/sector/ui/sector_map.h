#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "client/features/starscapes/constellation/starscapes_constellation_view.h"
#include "client/features/starscapes/data/sector.h"

namespace qs::starscapes {

class StarscapesStarsConfig;

struct ConstellationItemData {
  std::shared_ptr<starscapes::Constellation> Constellation;
  ConstellationItemStatus Status = ConstellationItemStatus::Hidden;
  Vector2 Position;
};

// Where a sector's constellations are, and how much of each the player may see.
class SectorMap {
 public:
  // Leads from a constellation to one that depends on it.
  struct Line {
    const ConstellationItemData& From;
    const ConstellationItemData& To;
  };

  SectorMap() = default;
  // Leaves out constellations for which the layout has no place. `bottom` is the height at which the layout begins.
  SectorMap(const Sector& sector, const StarscapesStarsConfig& layout, float bottom);

  // In the sector's order.
  const std::vector<ConstellationItemData>& Items() const { return _items; }
  const ConstellationItemData* Find(int constellationId) const;
  std::vector<Line> Lines() const;

  // Wide enough for all constellations, and high enough for those that aren't hidden.
  Vector2 ContentSize(float widthPadding, float heightPadding) const;
  // The constellation with which the player goes on: the lowest available one, or the last one of an explored sector.
  // Null if there is none.
  const ConstellationItemData* NextToPlay(bool isSectorCompleted) const;
  // The lowest locked constellation, or null.
  const ConstellationItemData* LowestLocked() const { return Lowest(ConstellationItemStatus::Locked); }
  float Top() const;  // the height of the highest constellation, at least 0

 private:
  void FindStatuses(int firstConstellationId);
  // The placed constellations that depend on these. One without a place is skipped.
  std::vector<ConstellationItemData*> DependentsOf(const std::vector<ConstellationItemData*>& items);
  const ConstellationItemData* Lowest(ConstellationItemStatus status) const;

  std::vector<ConstellationItemData> _items;
};

}  // namespace qs::starscapes
