/*
 * Declares the map view of a sector and the component that turns pointer drags into events for it.
 * The view reports the player's wishes as events, and its owner answers by calling Configure and
 * the methods that fill the side panel. Parts and settings are bound by name, and the settings
 * with a number have a default. The state at the end of the class ties together the map, its
 * items, the selection and the drag that is being measured.
 */
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "client/features/starscapes/sector/ui/sector_fog.h"
#include "client/features/starscapes/sector/ui/sector_look.h"
#include "client/features/starscapes/sector/ui/sector_map.h"
#include "client/features/starscapes/sector/ui/sector_side_panel.h"
#include "client/gui/views/closable_view.h"
#include "engine/input/pointer_handlers.h"
#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "engine/ui/scroll_view.h"

namespace qs::starscapes {

// Tells when the player drags the map.
class StarscapesSectorScrollEventTrigger final : public Component, public IBeginDragHandler, public IDragHandler {
 public:
  Event<> DragBegan;
  Event<> Dragged;

 private:
  // The pointer's data isn't passed on, because the view measures a drag by the position of the
  // scrolled content.
  void OnBeginDrag(PointerEvent&) override { DragBegan(); }
  void OnDrag(PointerEvent&) override { Dragged(); }
};

// A sector of the star map. The player scrolls through its constellations, and selects one to see more about it.
class StarscapesSectorView final : public views::BaseClosableView {
 public:
  Event<> ConstellationPlanetButtonClicked;
  // Also raised from within Configure when it opens a constellation, so a listener has to be
  // attached before that. Tapping the constellation that is already open doesn't raise it.
  Event<std::shared_ptr<Constellation>> ConstellationItemButtonClicked;
  Event<> GalaxyButtonClicked;
  Event<> ZarnelButtonClicked;
  // When this or the previous-sector event arrives, the spinner is on and the buttons are locked.
  // Configure unlocks them once it has built a map.
  Event<> NextSectorButtonClicked;
  Event<> PreviousSectorButtonClicked;
  Event<> ReloadConstellationButtonClicked;

  void Initialize() override;
  void OnBackButtonPressed() override;

  // Builds the map, and selects a constellation or scrolls to the one with which the player goes on.
  void Configure(const Sector& sector, const StarscapesStarsConfig& layout, const SectorList& sectors,
                 std::optional<int> constellationToOpen);
  // Configure calls this itself, so a caller needs it only where no map follows.
  void DisableLoadingSpinner() { _loadingSpinner->SetActive(false); }

  // This and the next methods change what the panel shows, but don't call its Open. That is left
  // to OpenConstellation.
  void LoadingPanelEnable() { _sidePanel->ShowLoading(); }
  void ShowConstellationLoading(const Constellation& constellation) {
    _sidePanel->ShowConstellationLoading(constellation);
  }
  void ShowConstellationLoadingError() { _sidePanel->ShowLoadingError(); }
  void ShowSidePanelConstellation(const Constellation& constellation,
                                  const std::shared_ptr<StarscapesConstellationConfiguration>& configuration);

 private:
  // Configure opens a constellation with Immediate, so the map is in place at once, while taps use
  // Animated.
  enum class Motion { Animated, Immediate };

  void ListenToButtons();
  void LeaveSector(Event<>& clicked);
  void EnableButtons(bool areEnabled);
  void UpdateNeighbourButtons();

  void ShowMaterials(const SectorLook& look);
  void AddItems(const SectorLook& look);
  void ScrollToNextConstellation(bool isSectorCompleted);

  void OpenConstellation(int id, Motion motion);
  void Select(int id);
  void Zoom(Motion motion);
  void StopMoving();
  void CenterSelection(Motion motion);
  void CloseSidePanel();
  // Returns the tween, so that the caller can choose the easing for its own movement.
  Tween MoveMap(Vector3 to);
  void SetInteractions(bool areEnabled);
  // From the item to the content's origin, in the space of the scroll area.
  Vector3 WayFrom(const ConstellationItem& item) const;
  float CenteringHeight() const;

  void SetLocateMeEnabled(bool isEnabled);
  void OnLocateMeClicked();
  void OnDragBegan();
  void OnDragged();

  Ref<Button> _galaxyButton{"_galaxyButton"};
  Ref<Button> _zarnelButton{"_zarnelButton"};
  Ref<Button> _nextSectorButton{"_nextSectorButton"};
  Ref<Button> _previousSectorButton{"_previousSectorButton"};
  Ref<Button> _planetShopButton{"_planetShopButton"};
  Ref<Button> _reloadConstellationButton{"_reloadConstellationButton"};
  Ref<Button> _sidePanelCloseButton{"_sidePanelCloseButton"};
  Ref<Button> _locateMeButton{"_locateMeButton"};
  Ref<Animator> _locateMeAnimator{"_locateMeAnimator"};
  Ref<GameObject> _loadingSpinner{"_loadingSpinner"};
  Ref<Text> _sectorName{"_sectorName"};
  Ref<GameObject> _exploredLabel{"_exploredLabel"};
  Ref<ScrollView> _scrollView{"_scrollView"};
  Ref<StarscapesSectorScrollEventTrigger> _scrollTrigger{"_scrollTrigger"};
  Ref<RectTransform> _viewMask{"_viewMask"};  // zooms the map
  Ref<RectTransform> _cloudsContainer{"_cloudsContainer"};
  Ref<Image> _highlightCloudImage{"_highlightCloudImage"};
  Ref<Image> _lowToneCloudImage{"_lowToneCloudImage"};
  Ref<Image> _fogImage{"_fogImage"};
  Ref<GameObject> _constellationsPlaceholder{"_constellationsPlaceholder"};
  Ref<GameObject> _linesPlaceholder{"_linesPlaceholder"};
  Ref<SectorSidePanel> _sidePanel{"_sidePanel"};
  Ref<NonLinearFogView> _fogView{"_fogView"};
  Asset<SectorConstellationItemsConfig> _defaultItemConfig{"_defaultItemConfig"};

  Setting<int> _lineResolution{"_lineResolution", 6};
  Setting<float> _contentStartPadding{"_contentStartPadding", 600};
  Setting<float> _contentHeightPadding{"_contentHeightPadding", 800};
  Setting<float> _contentWidthPadding{"_contentWidthPadding", 2500};
  Setting<int> _zoomInSpeed{"_zoomInSpeed", 700};  // units a second
  Setting<Curve> _zoomInSpeedCurve{"_zoomInSpeedCurve"};
  // Both scales are relative to 1, to which CloseSidePanel returns. With the defaults, 1000 units
  // of the map grow to 1300 and 1000 units of cloud to 1100, so the layers shift against each
  // other.
  Setting<float> _zoomScale{"_zoomScale", 1.3f};
  Setting<float> _zoomScaleClouds{"_zoomScaleClouds", 1.1f};
  Setting<float> _zoomInTime{"_zoomInTime", 0.3f};
  // Eases the zoom from a closed panel, and also the map's way back when the panel closes.
  Setting<Curve> _zoomInSizeCurve{"_zoomInSizeCurve"};
  // Takes the place of _zoomInSizeCurve when the player goes from one constellation to another
  // with the panel open.
  Setting<Curve> _constellationToConstellationCurve{"_constellationToConstellationCurve"};
  // Used in both directions: CenterSelection subtracts it whole from half the panel's width, and
  // CenteringHeight subtracts half of it from half the screen's height.
  Setting<int> _scaleOffset{"_scaleOffset", 85};
  Setting<int> _locateMeThreshold{"_locateMeThreshold", 110};

  // Find and NextToPlay return pointers into this map, from which the index into _items is worked
  // out. The two have to be filled together.
  SectorMap _map;
  std::vector<Handle<ConstellationItem>> _items;  // in the map's order
  Handle<ConstellationSelectionIndicator> _selectionIndicator;
  Handle<ConstellationItem> _selected;
  // Keeps its value when the panel closes, so it tells what is open only together with the state
  // of the panel.
  int _selectedId = -1;
  // Where the content was at the first drag since the locate-me button last changed. Empty while
  // no drag is being measured.
  std::optional<Vector2> _dragStart;
  bool _canLeaveSector = false;  // the player has explored the home sector
};

}  // namespace qs::starscapes
