/*
 * Chooses the templates for a sector's constellations and lines by their status. Each choice goes
 * through Get, which takes the sector's own entry if it is set and the common one otherwise, so
 * the common config must exist wherever the own one has a gap. A status outside the listed ones is
 * drawn as hidden.
 */
#include "client/features/starscapes/sector/ui/sector_look.h"

namespace qs::starscapes {

const TemplateRef<ConstellationItem>& SectorLook::ItemOf(ConstellationItemStatus status) const {
  switch (status) {
    case ConstellationItemStatus::Locked:
      return Get(&SectorConstellationItemsConfig::LockedConstellationItem);
    case ConstellationItemStatus::Available:
      return Get(&SectorConstellationItemsConfig::UnlockedConstellationItem);
    case ConstellationItemStatus::Complete:
      return Get(&SectorConstellationItemsConfig::CompletedConstellationItem);
    case ConstellationItemStatus::Hidden:
      break;
  }
  return Get(&SectorConstellationItemsConfig::HiddenConstellationItem);
}

const TemplateRef<ConstellationLineItem>& SectorLook::LineTo(ConstellationItemStatus status) const {
  switch (status) {
    case ConstellationItemStatus::Locked:
    case ConstellationItemStatus::Available:
      // Locked and available targets share one look here, while the fog has a template for each.
      return Get(&SectorConstellationItemsConfig::LineInProgress);
    case ConstellationItemStatus::Complete:
      return Get(&SectorConstellationItemsConfig::LineCompleted);
    case ConstellationItemStatus::Hidden:
      break;
  }
  return Get(&SectorConstellationItemsConfig::LineHidden);
}

}  // namespace qs::starscapes
