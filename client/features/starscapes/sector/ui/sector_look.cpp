#include "client/features/starscapes/sector/ui/sector_look.h"

namespace qs::starscapes {

using Config = SectorConstellationItemsConfig;

const TemplateRef<ConstellationItem>& SectorLook::ItemOf(ConstellationItemStatus status) const {
  switch (status) {
    case ConstellationItemStatus::Locked:
      return Get(&Config::LockedConstellationItem);
    case ConstellationItemStatus::Available:
      return Get(&Config::UnlockedConstellationItem);
    case ConstellationItemStatus::Complete:
      return Get(&Config::CompletedConstellationItem);
    case ConstellationItemStatus::Hidden:
      break;
  }
  return Get(&Config::HiddenConstellationItem);
}

const TemplateRef<ConstellationLineItem>& SectorLook::LineTo(ConstellationItemStatus status) const {
  switch (status) {
    case ConstellationItemStatus::Locked:
    case ConstellationItemStatus::Available:
      return Get(&Config::LineInProgress);
    case ConstellationItemStatus::Complete:
      return Get(&Config::LineCompleted);
    case ConstellationItemStatus::Hidden:
      break;
  }
  return Get(&Config::LineHidden);
}

}  // namespace qs::starscapes
