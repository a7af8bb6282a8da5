/*
 * Supplies the smallest promotional entry a tile can show: an offer id and a picture of one pixel,
 * with no second texture and no item behind it.
 */
#pragma once

#include <memory>
#include <string>

#include "client/features/crm/crm_item.h"
#include "client/features/crm/crm_tile_model.h"
#include "engine/graphics/texture.h"

namespace qs::lobby {

// A CRM for the tile "offers". Its picture is named after the offer.
class OfferedCrm final : public crm::ICrmTileData {
 public:
  explicit OfferedCrm(std::string offerId) { _picture->Name = std::move(offerId); }

  // The id is stored only as the picture's name, so renaming the texture changes the id too.
  const std::string& OfferId() const override { return _picture->Name; }
  const std::string& TileId() const override { return _tileId; }
  std::shared_ptr<Texture> Texture2D() const override { return _picture; }
  std::shared_ptr<Texture> SecondaryTexture() const override { return nullptr; }
  std::shared_ptr<crm::ICrmItem> CrmItem() const override { return nullptr; }

 private:
  const std::string _tileId = "offers";
  const std::shared_ptr<Texture> _picture = Make<Texture>(1, 1);
};

}  // namespace qs::lobby
