#pragma once

#include <memory>

#include "client/features/starscapes/assets/sector_constellation_items_config.h"
#include "client/features/starscapes/constellation/starscapes_constellation_view.h"

namespace qs::starscapes {

// What draws a sector's map: its own templates and materials, and the default ones where it has none.
class SectorLook {
 public:
  SectorLook(std::shared_ptr<SectorConstellationItemsConfig> own,
             std::shared_ptr<SectorConstellationItemsConfig> common)
      : _own(std::move(own)), _common(std::move(common)) {}

  template <class Entry>
  const Entry& Get(Entry SectorConstellationItemsConfig::* entry) const {
    return _own && (*_own).*entry ? (*_own).*entry : (*_common).*entry;
  }
  const TemplateRef<ConstellationItem>& ItemOf(ConstellationItemStatus status) const;
  // By the status of the constellation to which the line leads.
  const TemplateRef<ConstellationLineItem>& LineTo(ConstellationItemStatus status) const;

 private:
  std::shared_ptr<SectorConstellationItemsConfig> _own;
  std::shared_ptr<SectorConstellationItemsConfig> _common;
};

}  // namespace qs::starscapes
