/*
 * Connects one lobby tile's offers to the display that shows them and to the player's taps and
 * swipes. New data is compared with the old, and only the differences go to the display, so
 * pictures that stay are not rebuilt. The display's index is used to look up entries here, so both
 * lists must keep the same order.
 */
#include "client/features/lobby/strip/ui/crm_tile_view.h"

#include <algorithm>

#include "client/features/lobby/data/lobby_tile.h"

namespace qs::lobby {
namespace {

// The distinct entries of `list` that are not in `other`.
crm::CrmTileDataList CrmsOnlyIn(const crm::CrmTileDataList& list, const crm::CrmTileDataList& other) {
  crm::CrmTileDataList only;
  for (const auto& each : list) {
    if (std::ranges::count(other, each) == 0 && std::ranges::count(only, each) == 0) only.push_back(each);
  }
  return only;
}

}  // namespace

void CrmTileView::Initialise(std::shared_ptr<CrmTile> tile, TemplatePool& templatePool) {
  _crmTile = std::move(tile);
  _tilesDisplay->Initialise(templatePool, *_crmTile);
  _scrollRect->DragOccured += {this, &CrmTileView::OnSwiped};
  // Swiping stays off until there are two offers to swipe between.
  _scrollRect->SetEnabled(false);
  _button->Clicked += {this, &CrmTileView::OnClicked};
}

const std::string& CrmTileView::TileId() const { return _crmTile->CrmTileId(); }

void CrmTileView::SetCurrentTilesData(const crm::CrmTileDataList& tilesData) {
  const auto added = CrmsOnlyIn(tilesData, _tilesData);
  const auto removed = CrmsOnlyIn(_tilesData, tilesData);
  _tilesData = tilesData;
  _scrollRect->SetEnabled(_tilesData.size() > 1);
  // The display appends, then drops. From a, b to b, c it holds a, b, c and then b, c, in the
  // order of the new list.
  for (const auto& each : added) _tilesDisplay->AddTexture(each->Texture2D(), each->OfferId());
  for (const auto& each : removed) _tilesDisplay->RemoveTexture(each->OfferId());
}

void CrmTileView::Reset() {
  // Drops all listeners of the button, not only this one.
  _button->Clicked.Clear();
  _tilesData.clear();
  _tilesDisplay->Reset();
  _scrollRect->DragOccured -= {this, &CrmTileView::OnSwiped};
}

void CrmTileView::OnClicked() {
  if (!_tilesData.empty()) CrmTileClicked(_tilesData.at(_tilesDisplay->CurrentIndex()));
}

void CrmTileView::OnSwiped(float velocity) {
  if (_tilesData.size() < 2) return;  // a CRM was removed during the drag
  // A positive velocity leads to the previous offer, any other to the next.
  const bool goesBack = velocity > 0;
  const int target = goesBack ? _tilesDisplay->PreviousIndex() : _tilesDisplay->NextIndex();
  CrmTileChanged(_tilesData.at(target)->OfferId(), _tilesData.at(_tilesDisplay->CurrentIndex())->OfferId());
  if (goesBack) {
    _tilesDisplay->MoveLeft();
  } else {
    _tilesDisplay->MoveRight();
  }
}

}  // namespace qs::lobby
