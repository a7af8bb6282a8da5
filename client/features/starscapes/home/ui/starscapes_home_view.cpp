/*
 * Builds the star map out of templates and placeholders and passes the clicks of its items on as
 * events of the view. ConfigureSectors picks a layout and fills it, while the constellations and
 * the revived satellite get places of their own. Icons, timer updates and ends arrive later and
 * may find their item gone or reused, so those methods look for it first and do nothing if it is
 * missing.
 */
#include "client/features/starscapes/home/ui/starscapes_home_view.h"

#include <algorithm>
#include <utility>

#include "base/log/log.h"
#include "client/features/starscapes/starscapes_extensions.h"

namespace qs::starscapes {
namespace {

constexpr std::size_t kLayoutThreshold = 4;  // more sectors need the large layout

}  // namespace

void StarscapesHomeView::Initialize() {
  BaseClosableView::Initialize();
  _zarnelButton->Clicked += {this, &StarscapesHomeView::OnZarnelClicked};
  // No layout shows until ConfigureSectors knows the number of sectors.
  for (const auto* each : {&_tutorialLayout, &_minLayout, &_maxLayout}) (*each)->SetActive(false);
}

void StarscapesHomeView::OnZarnelClicked() {
  ZarnelButtonClicked();
  // Disabled after the first click, so a second click cannot ask for the seasons view again.
  _zarnelButton->Interactable = false;
}

void StarscapesHomeView::ConfigureSectors(const SectorList& sectors, HomeSectorProgress home,
                                          bool isLinearProgressCopied) {
  // The member is emptied before the old items are destroyed, so it holds no handles to dead
  // objects while the new ones are added.
  for (const auto& each : std::exchange(_sectorItems, {})) Destroy(each->Owner());
  // The home sector is counted here although it takes no place in the layout. Four sectors, one of
  // them home, use the small layout and three of its places; a fifth sector switches to the large
  // one.
  const bool isSmall = sectors.size() <= kLayoutThreshold;
  (isSmall ? _minLayout : _maxLayout)->SetActive(true);
  const auto& places = isSmall ? _minLayoutSectorPlaceholders : _maxLayoutSectorPlaceholders;
  std::size_t next = 0;
  for (const auto& sector : sectors) {
    const bool isHome = StarscapesExtensions::IsHomeSector(*sector);
    // Skips the sector rather than ending the loop, because the home sector may still follow and
    // has its own placeholder.
    if (!isHome && next == places.size()) {
      Log::Warn(this, "The map has no place for the sector {0}", sector->Id());
      continue;
    }
    GameObject* const place = isHome ? _beginnerSectorPlaceholder.Get() : places[next++].Get();
    StarscapesSectorItem& item = _sectorItemTemplate.Create(place);
    // Handlers go on before Configure, so that an event raised while the item is being set up is
    // not lost.
    item.SectorItemClicked += {this, [this](const auto& clicked) { SectorButtonClicked(clicked); }};
    item.SectorExploredAnimationSeen += {this, [this](const auto& seen) { SectorExploredAnimationSeen(seen); }};
    item.Configure(sector, home, StarscapesExtensions::IsClassicSector(*sector) && !isLinearProgressCopied);
    _sectorItems.push_back(&item);
  }
}

void StarscapesHomeView::ShowSectorIcon(const Sector& sector, const std::shared_ptr<const Sprite>& icon) {
  const auto item =
      std::ranges::find_if(_sectorItems, [&](const auto& each) { return each->GetSector().get() == &sector; });
  if (item != _sectorItems.end()) (*item)->SetIcons(icon);
}

// Gives back a reference to the member itself, so ConfigureConstellation can store a new item
// through it. Every type other than Seasonal ends up at the themed item.
Handle<StarscapesTemporalConstellationItem>& StarscapesHomeView::ItemOf(TemporalConstellationType type) {
  return type == TemporalConstellationType::Seasonal ? _seasonalItem : _themedItem;
}

void StarscapesHomeView::ConfigureConstellation(std::shared_ptr<TemporalConstellation> constellation,
                                                HomeSectorProgress home) {
  const bool isSeasonal = constellation->Type() == TemporalConstellationType::Seasonal;
  auto& item = ItemOf(constellation->Type());
  // An item is created once for its place and then reused, so its events are not subscribed twice
  // when another constellation is configured.
  if (!item) {
    const auto& place = isSeasonal ? _seasonalSectorPlaceholder : _themedSectorPlaceholder;
    item = &_temporalConstellationItemTemplate.Create(place.Get());
    item->TemporalConstellationItemClicked +=
        {this, [this](const auto& clicked) { TemporalConstellationButtonClicked(clicked); }};
    item->TemporalConstellationExploredAnimationSeen +=
        {this, [this](const auto& seen) { TemporalConstellationExploredAnimationSeen(seen); }};
  }
  item->Configure(isSeasonal ? "Season Stars" : "New Stars", std::move(constellation), home);
}

void StarscapesHomeView::ShowConstellationIcon(const TemporalConstellation& constellation,
                                               const std::shared_ptr<const Sprite>& icon) {
  const auto& item = ItemOf(constellation.Type());
  // By the time the download ends, the place may be empty or show another constellation, which
  // must not get this icon.
  if (item && item->GetConstellation().get() == &constellation) item->ShowIcon(icon);
}

void StarscapesHomeView::UpdateTimer(TemporalConstellationType type, TimeSpan remaining) {
  if (const auto& item = ItemOf(type)) item->UpdateTimeLeft(remaining);
}

void StarscapesHomeView::OnConstellationEnd(TemporalConstellationType type) {
  if (const auto& item = ItemOf(type)) item->OnSeasonEnd();
  // The end of the season also concerns the revived satellite, which is told in the same call.
  if (type == TemporalConstellationType::Seasonal && _revivedSatellite) _revivedSatellite->OnSeasonEnd();
}

void StarscapesHomeView::ClearThemedConstellation() {
  if (_themedItem) Destroy(_themedItem->Owner());
  // Cleared so that later timer updates skip it and the next themed constellation gets a new item.
  _themedItem = nullptr;
}

void StarscapesHomeView::ConfigureRevivedSatellite(std::shared_ptr<TemporalConstellation> revived,
                                                   std::shared_ptr<widgets::ITimerViewModel> countdown,
                                                   bool isIntroPopupShown) {
  _revivedSatellite = &_revivedSatelliteHomeButtonTemplate.Create(_revivedSatellitePlaceholder.Get());
  _revivedSatellite->RevivedConstellationItemClicked +=
      {this, [this](const auto& clicked) { TemporalConstellationButtonClicked(clicked); }};
  _revivedSatellite->Configure(std::move(revived), std::move(countdown), isIntroPopupShown);
}

void StarscapesHomeView::OnPastConstellationsIntroPopupClosed() {
  // The satellite may have been hidden by its countdown while the popup was still open.
  if (_revivedSatellite) _revivedSatellite->IntroPopupClosed();
}

void StarscapesHomeView::HideRevivedSatellite() {
  if (_revivedSatellite) Destroy(_revivedSatellite->Owner());
  _revivedSatellite = nullptr;
}

}  // namespace qs::starscapes
