/*
 * Builds the map of a sector from items and lines, and moves and zooms it as the player selects
 * constellations. Initialize leaves the view waiting, with a spinner and disabled buttons, and
 * Configure fills it. Configure has to come before a selection, which needs the map, the items and
 * the indicator. A new selection zooms, opens the side panel and raises an event, and the details
 * come back through ShowSidePanelConstellation. Whether the panel is open decides what zooming,
 * dragging and the back button do.
 */
#include "client/features/starscapes/sector/ui/starscapes_sector_view.h"

#include "client/features/starscapes/assets/starscapes_stars_config.h"
#include "client/features/starscapes/starscapes_extensions.h"
#include "engine/input/screen.h"
#include "engine/motion/rect_tweens.h"
#include "engine/platform.h"

namespace qs::starscapes {

void StarscapesSectorView::Initialize() {
  BaseClosableView::Initialize();
  _loadingSpinner->SetActive(true);
  _sectorName->Owner().SetActive(false);
  _exploredLabel->SetActive(false);
  EnableButtons(false);
  UpdateNeighbourButtons();
  SetLocateMeEnabled(false);
  ListenToButtons();
  // OpenConstellation and CloseSidePanel switch off the selected item and the close button, and
  // this event switches them on again.
  _sidePanel->InteractionResumed += {this, [this] { SetInteractions(true); }};
  _scrollTrigger->DragBegan += {this, &StarscapesSectorView::OnDragBegan};
  _scrollTrigger->Dragged += {this, &StarscapesSectorView::OnDragged};
}

void StarscapesSectorView::ListenToButtons() {
  _galaxyButton->Clicked += {this, [this] { GalaxyButtonClicked(); }};
  _zarnelButton->Clicked += {this, [this] { ZarnelButtonClicked(); }};
  _planetShopButton->Clicked += {this, [this] { ConstellationPlanetButtonClicked(); }};
  _reloadConstellationButton->Clicked += {this, [this] { ReloadConstellationButtonClicked(); }};
  _nextSectorButton->Clicked += {this, [this] { LeaveSector(NextSectorButtonClicked); }};
  _previousSectorButton->Clicked += {this, [this] { LeaveSector(PreviousSectorButtonClicked); }};
  _sidePanelCloseButton->Clicked += {this, &StarscapesSectorView::CloseSidePanel};
  _locateMeButton->Clicked += {this, &StarscapesSectorView::OnLocateMeClicked};
}

void StarscapesSectorView::LeaveSector(Event<>& clicked) {
  // The buttons are locked before the event goes out, so a second tap can't ask for another sector
  // meanwhile.
  _loadingSpinner->SetActive(true);
  EnableButtons(false);
  clicked();
}

void StarscapesSectorView::OnBackButtonPressed() {
  // Back closes an open panel first, and reaches the base view only when the panel is closed.
  if (_sidePanel->IsOpen()) return CloseSidePanel();
  BaseClosableView::OnBackButtonPressed();
}

void StarscapesSectorView::EnableButtons(bool areEnabled) {
  for (const auto* each : {&_sidePanelCloseButton, &_planetShopButton, &_nextSectorButton, &_previousSectorButton,
                           &_reloadConstellationButton}) {
    (*each)->Interactable = areEnabled;
  }
}

void StarscapesSectorView::UpdateNeighbourButtons() {
  // Reads the state of the panel, so it has to be called after the panel was told to open or
  // close.
  const bool areShown = _canLeaveSector && !_sidePanel->IsOpen();
  _nextSectorButton->Owner().SetActive(areShown);
  _previousSectorButton->Owner().SetActive(areShown);
}

void StarscapesSectorView::Configure(const Sector& sector, const StarscapesStarsConfig& layout,
                                     const SectorList& sectors, std::optional<int> constellationToOpen) {
  DisableLoadingSpinner();
  // Without constellations the view stays as Initialize left it, except for the spinner: no
  // indicator is created and the buttons stay disabled.
  if (sector.Constellations().empty()) return;
  const SectorLook look(layout.ItemsConfig, _defaultItemConfig);
  ShowMaterials(look);
  _sectorName->SetText(sector.Name());
  _sectorName->Owner().SetActive(true);
  _exploredLabel->SetActive(sector.IsCompleted());
  _selectionIndicator =
      &look.Get(&SectorConstellationItemsConfig::SelectionIndicator).Create(_constellationsPlaceholder.Get());
  _selectionIndicator->Disable();

  _map = SectorMap(sector, layout, _contentStartPadding);
  _canLeaveSector = StarscapesExtensions::IsBeginnerSectorCompleted(sectors);
  AddItems(look);
  // OpenConstellation uses the result of Find unchecked, so the id is tested here. An id that
  // isn't on this map leads to the scrolling below.
  if (constellationToOpen && _map.Find(*constellationToOpen)) {
    OpenConstellation(*constellationToOpen, Motion::Immediate);
  } else {
    ScrollToNextConstellation(sector.IsCompleted());
  }
  EnableButtons(true);
  UpdateNeighbourButtons();
  _fogView->Configure(_map, *_viewMask, *_scrollView->Content);
}

void StarscapesSectorView::ShowMaterials(const SectorLook& look) {
  const auto show = [&](const Ref<Image>& image, Asset<Material> SectorConstellationItemsConfig::* material) {
    // The image gets its own copy, so a change to it doesn't reach the shared asset. Without a
    // material in the look, the image keeps the one it has.
    if (const auto& shared = look.Get(material)) image->SetMaterial(shared->Copy());
  };
  show(_highlightCloudImage, &SectorConstellationItemsConfig::CloudMaterialHighlight);
  show(_lowToneCloudImage, &SectorConstellationItemsConfig::CloudMaterialLowtone);
  show(_fogImage, &SectorConstellationItemsConfig::FogMaterial);
}

void StarscapesSectorView::AddItems(const SectorLook& look) {
  for (const auto& each : _map.Items()) {
    ConstellationItem& item = look.ItemOf(each.Status).Create(_constellationsPlaceholder.Get());
    item.Configure(each.Constellation->Id(), each.Position);
    item.ConstellationItemClicked += {this, [this](int id) { OpenConstellation(id, Motion::Animated); }};
    // Added in the order of _map.Items(), so that an index into one is valid for the other.
    _items.push_back(&item);
  }
  for (const auto& [from, to] : _map.Lines()) {
    // A line looks like the item it leads to, not like the one it comes from.
    look.LineTo(to.Status).Create(_linesPlaceholder.Get()).Configure(from.Position, to.Position, _lineResolution);
  }
  if (!_map.Items().empty()) {
    _scrollView->Content->SetSizeDelta(_map.ContentSize(_contentWidthPadding, _contentHeightPadding));
  }
}

void StarscapesSectorView::ScrollToNextConstellation(bool isSectorCompleted) {
  const auto* const next = _map.NextToPlay(isSectorCompleted);
  if (!next) return;
  // NextToPlay points into the map's items, so the distance from their start is the index: for the
  // third item it is 2, which gives _items[2].
  const Vector3 way = WayFrom(*_items[next - _map.Items().data()]);
  MoveMap({_scrollView->Content->AnchoredPosition().X, way.Y + CenteringHeight(), way.Z}).SetEase(Easing::OutSine);
}

void StarscapesSectorView::OpenConstellation(int id, Motion motion) {
  // Frees the item selected so far, because SetInteractions reaches only the current one and
  // Select is about to replace it.
  SetInteractions(true);
  // The id outlives the panel, so the panel is checked too: after closing it, a tap on the same
  // item has to zoom and open again. With the panel open, the item is just centred and nothing is
  // loaded anew.
  if (_sidePanel->IsOpen() && id == _selectedId) return CenterSelection(motion);
  Select(id);
  StopMoving();
  // Zoom chooses its curve and scale by whether the panel is still closed, so it has to run before
  // Open.
  Zoom(motion);
  if (!_sidePanel->IsOpen()) SetInteractions(false);
  _sidePanel->Open();
  UpdateNeighbourButtons();
  CenterSelection(motion);
  // Raised last, so a handler that fills the panel at once finds it open and the selection made.
  ConstellationItemButtonClicked(_map.Find(id)->Constellation);
}

// The id has to be on the map, since the result of Find isn't checked.
void StarscapesSectorView::Select(int id) {
  _selectedId = id;
  _selected = _items[_map.Find(id) - _map.Items().data()];
  _selectionIndicator->SetSelectedConstellation(*_selected);
  _sectorName->Owner().SetActive(false);
  // The map moves sideways only while a constellation is selected. CloseSidePanel turns this off
  // again.
  _scrollView->Horizontal = true;
}

void StarscapesSectorView::Zoom(Motion motion) {
  const bool isNear = _sidePanel->IsOpen();
  const Curve& curve = isNear ? _constellationToConstellationCurve : _zoomInSizeCurve;
  const auto zoom = [&](RectTransform& part, float scale) {
    if (motion == Motion::Immediate) return part.SetLocalScale({scale, scale, scale});
    TweenScale(part, scale, _zoomInTime).SetEase(curve);
  };
  zoom(*_viewMask, isNear ? 1 : *_zoomScale);
  zoom(*_cloudsContainer, isNear ? 1 : *_zoomScaleClouds);
}

// Ends the running tweens, so that they don't fight with the next ones over the same transforms.
void StarscapesSectorView::StopMoving() {
  for (RectTransform* each : {_viewMask.Get(), _scrollView->Content.Get(), _cloudsContainer.Get()}) {
    Tween::KillAllOf(*each);
  }
}

void StarscapesSectorView::CenterSelection(Motion motion) {
  SetLocateMeEnabled(false);
  const Vector3 way = WayFrom(*_selected);
  // Leaves room for the panel: with a width of 600 and an offset of 85, X becomes 600 * 0.5 - 85 =
  // 215 less than the plain way.
  const float x = way.X - (_sidePanel->Width() * 0.5f - static_cast<float>(*_scaleOffset));
  const float y = way.Y + CenteringHeight();
  if (motion == Motion::Immediate) return _scrollView->Content->SetAnchoredPosition({x, y});
  MoveMap({x, y, way.Z}).SetEase(*_zoomInSpeedCurve);
}

Tween StarscapesSectorView::MoveMap(Vector3 to) {
  _scrollView->StopMovement();  // after a drag, the map would move on
  // The last argument counts as a speed here: at 700, a way of 1400 units takes two seconds.
  return TweenAnchoredPosition3D(*_scrollView->Content, to, _zoomInSpeed).SetSpeedBased();
}

Vector3 StarscapesSectorView::WayFrom(const ConstellationItem& item) const {
  const RectTransform& area = _scrollView->Rect();
  // The difference doesn't depend on how far the map is scrolled, as the items move with the
  // content. Content at (0, -300) and an item at (50, 100) give (-50, -400), and so do (0, -200)
  // and (50, 200).
  return area.ToLocal(_scrollView->Content->Position()) - area.ToLocal(item.Rect().Position());
}

float StarscapesSectorView::CenteringHeight() const {
  // The offset is halved as an integer: 85 / 2 is 42, so a screen 1920 high gives 960 - 42 = 918.
  return static_cast<float>(Platform::Get<IScreen>().Height() / 2 - _scaleOffset / 2);
}

void StarscapesSectorView::CloseSidePanel() {
  if (!_sidePanel->IsOpen()) return;
  SetInteractions(false);
  _selectionIndicator->Disable();
  _scrollView->Horizontal = false;
  StopMoving();
  for (RectTransform* each : {_viewMask.Get(), _cloudsContainer.Get()}) {
    TweenScale(*each, 1, _zoomInTime).SetEase(Easing::InOutSine);
  }
  // Takes back the sideways shift of the selection, but keeps the height, so the player stays at
  // the same part of the map.
  MoveMap({0, _scrollView->Content->AnchoredPosition().Y, 0}).SetEase(*_zoomInSizeCurve);
  _sidePanel->Close();
  SetLocateMeEnabled(false);
  UpdateNeighbourButtons();
}

void StarscapesSectorView::SetInteractions(bool areEnabled) {
  // Before the first selection there is no item to switch.
  if (_selected) _selected->SetInteractable(areEnabled);
  _sidePanelCloseButton->Interactable = areEnabled;
}

void StarscapesSectorView::SetLocateMeEnabled(bool isEnabled) {
  _locateMeAnimator->SetBool("Disabled", !isEnabled);
  _locateMeButton->Interactable = isEnabled;
  // Enabling the button resets this too, so the rest of that drag is ignored by OnDragged.
  _dragStart.reset();
}

void StarscapesSectorView::OnLocateMeClicked() {
  _locateMeAnimator->SetTrigger("Pressed");
  if (_selected) CenterSelection(Motion::Animated);
}

void StarscapesSectorView::OnDragBegan() {
  // The first start is kept until the next reset, so short drags add up: two of 60 units in the
  // same direction make 120, which is over a threshold of 110.
  if (_sidePanel->IsOpen() && !_dragStart) _dragStart = _scrollView->Content->AnchoredPosition();
}

void StarscapesSectorView::OnDragged() {
  if (!_sidePanel->IsOpen() || !_dragStart) return;
  const Vector2 way = _scrollView->Content->AnchoredPosition() - *_dragStart;
  // Measures the straight distance and has to exceed the threshold: 66 across and 88 up make
  // exactly 110, which isn't enough.
  if (way.Length() > static_cast<float>(*_locateMeThreshold)) SetLocateMeEnabled(true);
}

void StarscapesSectorView::ShowSidePanelConstellation(
    const Constellation& constellation, const std::shared_ptr<StarscapesConstellationConfiguration>& configuration) {
  // Details of a constellation that isn't on this map are dropped. The status comes from the map's
  // item.
  if (const auto* item = _map.Find(constellation.Id())) _sidePanel->Show(constellation, configuration, item->Status);
}

}  // namespace qs::starscapes
