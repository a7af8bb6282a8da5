#pragma once

#include <memory>
#include <string>

#include "client/features/crm/crm_tile_model.h"
#include "client/features/lobby/strip/ui/crm_tiles_display.h"
#include "client/gui/widgets/fast_scroll_rect.h"
#include "engine/ui/button.h"

namespace qs::lobby {

// A lobby tile with promotional images, which the player can swipe through and tap. It is pooled, and shows one tile
// from Initialise to Reset.
class CrmTileView final : public Component {
 public:
  Event<std::shared_ptr<crm::ICrmTileData>> CrmTileClicked;
  // Raised by a swipe, with the offer id swiped to and then the one shown before.
  Event<const std::string&, const std::string&> CrmTileChanged;

  void Initialise(std::shared_ptr<CrmTile> tile, TemplatePool& templatePool);
  const std::string& TileId() const;
  // New entries must come after the ones that are shown already.
  void SetCurrentTilesData(const crm::CrmTileDataList& tilesData);
  void Reset();

 private:
  void OnClicked();
  void OnSwiped(float velocity);

  Ref<CrmTilesDisplay> _tilesDisplay{"_tilesDisplay"};
  Ref<widgets::FastScrollRect> _scrollRect{"_scrollRect"};  // only detects swipes
  Ref<Button> _button{"_button"};

  crm::CrmTileDataList _tilesData;
  std::shared_ptr<CrmTile> _crmTile;
};

}  // namespace qs::lobby
