/*
 * Keeps the CRMs on display by tile id. An arrival goes from OnCrm to Show, which postpones it
 * while its tile has no configuration or its target isn't valid, and then to Add, which reads the
 * pictures, stores the entry and reports it as shown. Removal takes two steps: RemoveCrmTile asks
 * the service to retire the item, and the entry leaves the map in OnCrmRemoved.
 */
#include "client/features/crm/routing/impl/crm_tile_model.h"

#include <algorithm>
#include <utility>

#include "api/crm/records.h"
#include "api/init/records.h"
#include "client/core/errors/error_catalogue.h"
#include "client/features/crm/crm_item.h"
#include "client/features/crm/crm_target_validity_checker_provider.h"
#include "client/features/crm/routing/impl/crm_texture_reader.h"
#include "client/features/slots/game_model.h"

namespace qs::crm {
namespace {

// One entry on a tile, fixed once it is made. A null secondary texture makes a click follow the
// target instead of opening a popup.
class CrmTileData final : public ICrmTileData {
 public:
  CrmTileData(std::string tileId, std::shared_ptr<ICrmItem> item, std::shared_ptr<Texture> texture,
              std::shared_ptr<Texture> secondaryTexture)
      : _tileId(std::move(tileId)),
        _item(std::move(item)),
        _texture(std::move(texture)),
        _secondaryTexture(std::move(secondaryTexture)) {}

  const std::string& OfferId() const override { return _item->OfferId(); }
  const std::string& TileId() const override { return _tileId; }
  std::shared_ptr<Texture> Texture2D() const override { return _texture; }
  std::shared_ptr<Texture> SecondaryTexture() const override { return _secondaryTexture; }
  std::shared_ptr<ICrmItem> CrmItem() const override { return _item; }

 private:
  const std::string _tileId;
  const std::shared_ptr<ICrmItem> _item;
  const std::shared_ptr<Texture> _texture;
  const std::shared_ptr<Texture> _secondaryTexture;
};

// Two unrelated delivery types carry a tile id, so both are tried.
std::string TileIdOf(const ICrmItem& item) {
  const auto method = item.DeliveryMethod();
  if (const auto tile = std::dynamic_pointer_cast<api::crm::ICrmImageTileDeliveryMethod>(method)) {
    return tile->TileIdTarget;
  }
  const auto tile = std::dynamic_pointer_cast<api::crm::ICrmTileVariableDeliveryMethod>(method);
  return tile ? tile->TileIdTarget : "";
}

// The iterator points into the given list, so it holds only until that list changes. It equals
// end() if the offer isn't there.
auto FindOffer(const CrmTileDataList& crms, const std::string& offerId) {
  return std::ranges::find_if(crms, [&](const auto& each) { return each->OfferId() == offerId; });
}

}  // namespace

// A list that has lost its last CRM stays in the map, so finding the tile id isn't enough.
bool CrmTileModel::ContainsAnyCrmForTile(const std::string& tileId) const {
  const auto found = _crms.find(tileId);
  return found != _crms.end() && !found->second.empty();
}

// Goes by the SecondaryUrl of the delivery and not by loaded textures, so the item needn't be on a
// tile yet.
bool CrmTileModel::CanShowCrmImagePopup(const std::shared_ptr<ICrmItem>& item) const {
  if (!item) return false;
  const auto tile = std::dynamic_pointer_cast<api::crm::ICrmImageTileDeliveryMethod>(item->DeliveryMethod());
  return !tile || tile->SecondaryUrl;
}

void CrmTileModel::RemoveCrmTile(ICrmItem& item) {
  if (KindOf(item.DeliveryMethod()) == CrmDeliveryKind::ImageTile) Service().Retire(item);
}

void CrmTileModel::SubscribeToCrms() {
  for (const auto delivery : {CrmDeliveryKind::ImageTile, CrmDeliveryKind::TileVariable}) {
    SubscribeToAll(delivery, {this, &CrmTileModel::OnCrm});
    SubscribeToRemovingAll(delivery, {this, &CrmTileModel::OnCrmRemoved});
  }
}

void CrmTileModel::ForgetCrms() {
  if (_crms.empty()) return;
  const auto former = std::exchange(_crms, {});  // the tiles show its textures until they have updated
  OnCrmStoreChanged();
}

void CrmTileModel::OnCrm(const std::shared_ptr<ICrmItem>& item) {
  LogArrival(*item);
  Show(item);
}

// While the client restarts, it knows neither the tiles nor the features.
void CrmTileModel::Show(const std::shared_ptr<ICrmItem>& item) {
  const std::string tileId = TileIdOf(*item);
  const auto settings = _gameModel.GetCrmTileConfiguration(tileId);
  if (!settings || !_availability.IsValid(item->Target())) {
    // The item comes back to Show and not to OnCrm, so its arrival is logged once however often it
    // is postponed.
    return Service().Postpone(item, {this, &CrmTileModel::Show});
  }
  // The brackets create an empty list for a new tile. With MaxCrms 2 and two CRMs stored, 2 < 2 is
  // false and the item isn't added; the same goes for an offer that the tile already has.
  const auto& crms = _crms[tileId];
  if (std::ssize(crms) < settings->MaxCrms && FindOffer(crms, item->OfferId()) == crms.end()) Add(item, tileId);
}

void CrmTileModel::Add(const std::shared_ptr<ICrmItem>& item, const std::string& tileId) {
  using errors::CrmTileError;
  auto texture = CrmTextureReader::Read(*item, kPrimaryTexture, CrmTileError::TextureLoadingError, _errorReporter);
  if (!texture) return;
  std::shared_ptr<Texture> secondaryTexture;
  if (CrmTextureReader::HasSecondaryTexture(*item)) {
    secondaryTexture =
        CrmTextureReader::Read(*item, kSecondaryTexture, CrmTileError::SecondaryTextureLoadingError, _errorReporter);
    // A second picture that exists but can't be read keeps the whole CRM off the tile. Without it,
    // a click would skip the popup.
    if (!secondaryTexture) return;
  }
  _crms[tileId].push_back(std::make_shared<CrmTileData>(tileId, item, std::move(texture), std::move(secondaryTexture)));
  OnCrmStoreChanged();
  // Reported after the entry is stored, so a CRM whose pictures failed doesn't count as shown.
  item->Shown(CrmAction::Primary);
}

// Matches by offer id, so the item needn't be the same object as the stored one.
void CrmTileModel::OnCrmRemoved(const std::shared_ptr<ICrmItem>& item) {
  const auto tile = _crms.find(TileIdOf(*item));
  if (tile == _crms.end()) return;
  auto& crms = tile->second;
  const auto found = FindOffer(crms, item->OfferId());
  if (found == crms.end()) return;
  // Keeps the entry and its textures alive until the tiles have updated, as in ForgetCrms.
  const auto removed = *found;
  crms.erase(found);
  OnCrmStoreChanged();
}

}  // namespace qs::crm
