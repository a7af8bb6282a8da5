/*
 * Declares the places on the home map and the flags that decide how they look. HomeSectorProgress
 * and one model give a HomeItemLook, which StarscapesHomeItem shows in the same way for sectors
 * and temporal constellations. The two derived items keep their model and pass it along in typed
 * events when the base class reports a click or a first explored animation. The revived
 * satellite's button stands apart, since it uses neither the icons nor the look.
 */
#pragma once

#include <memory>
#include <string>

#include "base/time.h"
#include "client/features/starscapes/constellation/badge_notification_widget.h"
#include "client/features/starscapes/data/sector.h"
#include "client/features/starscapes/data/temporal_constellation.h"
#include "client/features/starscapes/home/starscapes_revived_satellite.h"
#include "client/gui/widgets/expirable_timer_view.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"

namespace qs::starscapes {

// How far the player is with the home sector. Everything else on the map opens when it is completed.
struct HomeSectorProgress {
  bool IsCompleted = false;
  // While this is false, the places that the home sector opens still count as newly enabled.
  bool IsExploredAnimationSeen = false;

  static HomeSectorProgress Of(const SectorList& sectors);
};

// The first-time flags count only together with their partners: Show ignores IsFirstTimeEnabled on
// a disabled item and IsFirstTimeExplored on an unexplored one.
struct HomeItemLook {
  bool IsEnabled = false;
  bool IsFirstTimeEnabled = false;  // the player hasn't seen it enabled yet
  bool IsExplored = false;
  bool IsFirstTimeExplored = false;

  static HomeItemLook Of(const Sector& sector, HomeSectorProgress home);
  static HomeItemLook Of(const TemporalConstellation& constellation, HomeSectorProgress home);
};

// A place on the map that the player can open.
class StarscapesHomeItem : public Component {
 public:
  void SetIcons(const std::shared_ptr<const Sprite>& sprite);

 protected:
  // The part that holds the button is named differently in the two derived items, so each passes
  // its own name.
  explicit StarscapesHomeItem(std::string_view button) : _button(button) {}

  void Show(const HomeItemLook& look, bool areGemsSufficient);

  // Protected because the constellation item disables it when its season ends.
  Ref<Button> _button;
  RefList<Image> _icons{"_icons"};

 private:
  void OnCreated() override { _button->Clicked += {this, &StarscapesHomeItem::OnPressed}; }
  void OnPressed();
  // The base class handles the press, and the derived class sends the event, since the type of the
  // model differs.
  virtual void RaiseClicked() = 0;
  virtual void RaiseExploredAnimationSeen() = 0;

  Ref<Animator> _animator{"_animator"};
  Ref<BadgeNotificationWidget> _badge{"_badgeNotificationWidget"};
};

class StarscapesSectorItem final : public StarscapesHomeItem {
 public:
  StarscapesSectorItem() : StarscapesHomeItem("_sectorButton") {}

  Event<std::shared_ptr<Sector>> SectorItemClicked;
  // Raised from within Configure, so a listener has to subscribe before that call to hear of it.
  Event<std::shared_ptr<Sector>> SectorExploredAnimationSeen;

  const std::shared_ptr<Sector>& GetSector() const { return _sector; }
  // A sector that is coming soon can't be opened.
  void Configure(std::shared_ptr<Sector> sector, HomeSectorProgress home, bool isComingSoon);

 private:
  void RaiseClicked() override { SectorItemClicked(_sector); }
  void RaiseExploredAnimationSeen() override { SectorExploredAnimationSeen(_sector); }

  Ref<Text> _name{"_name"};
  Ref<GameObject> _comingSoonText{"_comingSoonText"};
  std::shared_ptr<Sector> _sector;
};

class StarscapesTemporalConstellationItem final : public StarscapesHomeItem {
 public:
  StarscapesTemporalConstellationItem() : StarscapesHomeItem("_button") {}

  Event<std::shared_ptr<TemporalConstellation>> TemporalConstellationItemClicked;
  // Comes in the middle of Configure, before the loading state is set. An icon shown from a
  // listener at that point would be hidden again.
  Event<std::shared_ptr<TemporalConstellation>> TemporalConstellationExploredAnimationSeen;

  const std::shared_ptr<TemporalConstellation>& GetConstellation() const { return _constellation; }
  // Shows the loading state until it gets an icon.
  void Configure(const std::string& header, std::shared_ptr<TemporalConstellation> constellation,
                 HomeSectorProgress home);
  // Has to follow Configure, which goes back to the loading state each time.
  void ShowIcon(const std::shared_ptr<const Sprite>& sprite);
  void UpdateTimeLeft(TimeSpan remaining) { _timer->SetTime(remaining); }
  // Holds until the next Configure, which sets the button again from the home sector's progress.
  void OnSeasonEnd() { _button->Interactable = false; }

 private:
  void SetActiveIcon(bool isActive);
  void RaiseClicked() override { TemporalConstellationItemClicked(_constellation); }
  void RaiseExploredAnimationSeen() override { TemporalConstellationExploredAnimationSeen(_constellation); }

  Ref<Text> _header{"_header"};
  Ref<widgets::VerboseTimer> _timer{"_timer"};
  Ref<GameObject> _loadingIconContainer{"_loadingIconContainer"};
  std::shared_ptr<TemporalConstellation> _constellation;
};

class StarscapesRevivedSatelliteHomeButton final : public Component {
 public:
  Event<std::shared_ptr<TemporalConstellation>> RevivedConstellationItemClicked;

  // With the intro popup, the satellite appears only when the popup has closed.
  void Configure(std::shared_ptr<TemporalConstellation> revived, std::shared_ptr<widgets::ITimerViewModel> countdown,
                 bool isIntroPopupShown);
  void OnSeasonEnd() { _button->Interactable = false; }
  // Starts the satellite that Configure left without a state because of the popup.
  void IntroPopupClosed() { _satellite->PlayIntroAnimation(); }

 private:
  void OnCreated() override;

  Ref<StarscapesRevivedSatellite> _satellite{"_satellite"};
  Ref<Button> _button{"_button"};
  Ref<BadgeNotificationWidget> _badge{"_badgeNotificationWidget"};
  Ref<widgets::ExpirableTimerView> _expirableTimerView{"_expirableTimerView"};
  // Null until Configure. A click passes on whatever is here at that time.
  std::shared_ptr<TemporalConstellation> _revivedConstellation;
};

}  // namespace qs::starscapes
