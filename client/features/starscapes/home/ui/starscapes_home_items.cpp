/*
 * Turns the progress of the home sector and of one sector or constellation into what an item on
 * the map shows. The Of functions reduce the models to flags, and Show writes these to the button,
 * the badge and the animator. Showing an explored item whose animation hasn't been seen also
 * raises an event with its model. The revived satellite's button works apart from this, with its
 * own badge, timer and satellite.
 */
#include "client/features/starscapes/home/ui/starscapes_home_items.h"

#include <utility>

#include "client/features/starscapes/starscapes_extensions.h"

namespace qs::starscapes {

HomeSectorProgress HomeSectorProgress::Of(const SectorList& sectors) {
  const auto home = StarscapesExtensions::GetHomeSector(sectors);
  // Without a home sector both flags stay false, which keeps everything else on the map closed.
  if (!home) return {};
  return {.IsCompleted = home->IsCompleted(), .IsExploredAnimationSeen = home->ExploredAnimationSeen()};
}

HomeItemLook HomeItemLook::Of(const Sector& sector, HomeSectorProgress home) {
  const bool isHome = StarscapesExtensions::IsHomeSector(sector);
  // The home sector is enabled from the start, so it never counts as newly enabled. Other sectors
  // wait for its completion.
  return {.IsEnabled = isHome || home.IsCompleted,
          .IsFirstTimeEnabled = !isHome && !home.IsExploredAnimationSeen,
          .IsExplored = sector.IsCompleted(),
          .IsFirstTimeExplored = !sector.ExploredAnimationSeen()};
}

HomeItemLook HomeItemLook::Of(const TemporalConstellation& constellation, HomeSectorProgress home) {
  return {.IsEnabled = home.IsCompleted,
          .IsFirstTimeEnabled = !home.IsExploredAnimationSeen,
          .IsExplored = constellation.IsCompleted(),
          .IsFirstTimeExplored = !constellation.ExploredAnimationSeen()};
}

void StarscapesHomeItem::SetIcons(const std::shared_ptr<const Sprite>& sprite) {
  for (const auto& each : _icons) each->SetSprite(sprite);
}

// Clears what the item showed before, since another constellation can take its place.
void StarscapesHomeItem::Show(const HomeItemLook& look, bool areGemsSufficient) {
  _button->Interactable = look.IsEnabled;
  _badge->UpdateBadgeNotification(look.IsEnabled && areGemsSufficient);
  // The two activation flags exclude each other: a place that opens for the first time sets
  // IsFirstTimeActivated and leaves IsActive false, and a disabled one sets neither.
  _animator->SetBool("IsActive", look.IsEnabled && !look.IsFirstTimeEnabled);
  _animator->SetBool("IsFirstTimeActivated", look.IsEnabled && look.IsFirstTimeEnabled);
  const bool isFirstTimeExplored = look.IsExplored && look.IsFirstTimeExplored;
  _animator->SetBool("IsExplored", look.IsExplored && !isFirstTimeExplored);
  _animator->SetBool("IsFirstTimeExplored", isFirstTimeExplored);
  if (isFirstTimeExplored) RaiseExploredAnimationSeen();
}

void StarscapesHomeItem::OnPressed() {
  _animator->SetBool("OnPress", true);
  RaiseClicked();
}

void StarscapesSectorItem::Configure(std::shared_ptr<Sector> sector, HomeSectorProgress home, bool isComingSoon) {
  // Show can raise SectorExploredAnimationSeen with this member, so it must be set first.
  _sector = std::move(sector);
  _name->SetText(_sector->Name());
  _comingSoonText->SetActive(isComingSoon);
  HomeItemLook look = HomeItemLook::Of(*_sector, home);
  // Changing the look before Show turns off the badge and both activation flags along with the
  // button. The explored flags stay as they are.
  if (isComingSoon) look.IsEnabled = false;
  Show(look, _sector->AreGemsSufficient());
}

void StarscapesTemporalConstellationItem::Configure(const std::string& header,
                                                    std::shared_ptr<TemporalConstellation> constellation,
                                                    HomeSectorProgress home) {
  _constellation = std::move(constellation);
  _header->SetText(header);
  Show(HomeItemLook::Of(*_constellation, home), _constellation->AreGemsSufficient());
  // A reused item would otherwise keep the icon of its former constellation until the new one
  // arrives.
  SetActiveIcon(false);
}

void StarscapesTemporalConstellationItem::ShowIcon(const std::shared_ptr<const Sprite>& sprite) {
  SetIcons(sprite);
  SetActiveIcon(true);
}

void StarscapesTemporalConstellationItem::SetActiveIcon(bool isActive) {
  for (const auto& each : _icons) each->Owner().SetActive(isActive);
  _loadingIconContainer->SetActive(!isActive);
}

void StarscapesRevivedSatelliteHomeButton::OnCreated() {
  _button->Clicked += {this, [this] { RevivedConstellationItemClicked(_revivedConstellation); }};
}

void StarscapesRevivedSatelliteHomeButton::Configure(std::shared_ptr<TemporalConstellation> revived,
                                                     std::shared_ptr<widgets::ITimerViewModel> countdown,
                                                     bool isIntroPopupShown) {
  _revivedConstellation = std::move(revived);
  _badge->UpdateBadgeNotification(_revivedConstellation->AreGemsSufficient());
  // A completed constellation returns here, so its countdown is never handed to the timer view.
  if (_revivedConstellation->IsCompleted()) return _satellite->SetSatelliteState(/*isComplete=*/true);
  _expirableTimerView->Initialize(std::move(countdown));
  // With the intro popup, the satellite gets no state here and waits for IntroPopupClosed to play
  // its intro.
  if (!isIntroPopupShown) _satellite->SetSatelliteState(/*isComplete=*/false);
}

}  // namespace qs::starscapes
