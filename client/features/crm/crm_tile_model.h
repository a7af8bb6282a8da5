#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "base/event.h"

namespace qs {
class Texture;
}

namespace qs::crm {

class ICrmItem;

// One CRM on a lobby tile.
class ICrmTileData {
 public:
  virtual ~ICrmTileData() = default;

  virtual const std::string& OfferId() const = 0;
  virtual const std::string& TileId() const = 0;
  // The tile's image.
  virtual std::shared_ptr<Texture> Texture2D() const = 0;
  virtual std::shared_ptr<Texture> SecondaryTexture() const = 0;  // of the popup that a tap opens; may be null
  virtual std::shared_ptr<ICrmItem> CrmItem() const = 0;
};

using CrmTileDataList = std::vector<std::shared_ptr<ICrmTileData>>;

class ICrmTileDataReader {
 public:
  virtual ~ICrmTileDataReader() = default;

  // By tile id, oldest first. A tile's list may be empty.
  virtual const std::map<std::string, CrmTileDataList>& StoredCrms() const = 0;
  virtual bool ContainsAnyCrmForTile(const std::string& tileId) const = 0;
};

// The CRMs that the lobby's CRM tiles show.
class ICrmTileModel : public ICrmTileDataReader {
 public:
  // Raised after every addition and removal.
  Event<> OnCrmStoreChanged;

  // False for a tile's CRM that has no popup of its own.
  virtual bool CanShowCrmImagePopup(const std::shared_ptr<ICrmItem>& item) const = 0;
  // Call this when the player has clicked a CRM that gives rewards. It stays until the backend has answered.
  virtual void RemoveCrmTile(ICrmItem& item) = 0;
};

}  // namespace qs::crm
