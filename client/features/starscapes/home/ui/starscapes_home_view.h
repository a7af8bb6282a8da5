/*
 * Declares the view that the presenter drives. Calls go in through the Configure and Show methods,
 * and clicks and seen animations come out as events, so the view needs no model or command. The
 * Configure methods create the items, and they must run before icons or timers can have an effect,
 * since updates for an absent item are ignored.
 */
#pragma once

#include <memory>
#include <vector>

#include "client/features/starscapes/home/ui/starscapes_home_items.h"
#include "client/gui/views/closable_view.h"

namespace qs::starscapes {

// The whole star map: its sectors, and the constellations that can be played for a time.
class StarscapesHomeView final : public views::BaseClosableView {
 public:
  Event<std::shared_ptr<Sector>> SectorButtonClicked;
  Event<std::shared_ptr<TemporalConstellation>> TemporalConstellationButtonClicked;
  Event<> ZarnelButtonClicked;  // once
  Event<std::shared_ptr<Sector>> SectorExploredAnimationSeen;
  Event<std::shared_ptr<TemporalConstellation>> TemporalConstellationExploredAnimationSeen;

  void Initialize() override;

  // Replaces the sectors. Without the progress of the former map, its sectors are coming soon.
  void ConfigureSectors(const SectorList& sectors, HomeSectorProgress home, bool isLinearProgressCopied);
  // Finds the item by the identity of the sector object, so pass the same object that
  // ConfigureSectors received.
  void ShowSectorIcon(const Sector& sector, const std::shared_ptr<const Sprite>& icon);

  // The map has a place for the seasonal constellation and one for the themed one.
  void ConfigureConstellation(std::shared_ptr<TemporalConstellation> constellation, HomeSectorProgress home);
  void ShowConstellationIcon(const TemporalConstellation& constellation, const std::shared_ptr<const Sprite>& icon);
  void UpdateTimer(TemporalConstellationType type, TimeSpan remaining);
  // A seasonal end also reaches the revived satellite, if there is one.
  void OnConstellationEnd(TemporalConstellationType type);
  void ClearThemedConstellation();

  void ConfigureRevivedSatellite(std::shared_ptr<TemporalConstellation> revived,
                                 std::shared_ptr<widgets::ITimerViewModel> countdown, bool isIntroPopupShown);
  void OnPastConstellationsIntroPopupClosed();
  void HideRevivedSatellite();

 private:
  Handle<StarscapesTemporalConstellationItem>& ItemOf(TemporalConstellationType type);
  void OnZarnelClicked();

  Ref<Button> _zarnelButton{"_zarnelButton"};
  // Kept for the home sector in both layouts.
  Ref<GameObject> _beginnerSectorPlaceholder{"_beginnerSectorPlaceholder"};
  Ref<GameObject> _seasonalSectorPlaceholder{"_seasonalSectorPlaceholder"};
  Ref<GameObject> _themedSectorPlaceholder{"_themedSectorPlaceholder"};
  Ref<GameObject> _revivedSatellitePlaceholder{"_revivedSatellitePlaceholder"};
  Ref<GameObject> _tutorialLayout{"_tutorialLayout"};
  Ref<GameObject> _minLayout{"_minLayout"};
  Ref<GameObject> _maxLayout{"_maxLayout"};
  // Filled in list order by the sectors other than the home sector. Those beyond the last place
  // are logged and left out.
  RefList<GameObject> _minLayoutSectorPlaceholders{"_minLayoutSectorPlaceholders"};
  RefList<GameObject> _maxLayoutSectorPlaceholders{"_maxLayoutSectorPlaceholders"};
  TemplateRef<StarscapesSectorItem> _sectorItemTemplate{"_sectorItemTemplate"};
  TemplateRef<StarscapesTemporalConstellationItem> _temporalConstellationItemTemplate{
      "_temporalConstellationItemTemplate"};
  TemplateRef<StarscapesRevivedSatelliteHomeButton> _revivedSatelliteHomeButtonTemplate{
      "_revivedSatelliteHomeButtonTemplate"};

  std::vector<Handle<StarscapesSectorItem>> _sectorItems;
  // Null until a seasonal constellation is configured. It is not cleared when the season ends, so
  // the ended item stays on the map.
  Handle<StarscapesTemporalConstellationItem> _seasonalItem;
  Handle<StarscapesTemporalConstellationItem> _themedItem;
  // Null before ConfigureRevivedSatellite and again after HideRevivedSatellite.
  Handle<StarscapesRevivedSatelliteHomeButton> _revivedSatellite;
};

}  // namespace qs::starscapes
