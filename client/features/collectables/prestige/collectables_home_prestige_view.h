/*
 * Shows the prestige parts of the collectables home: two badges, a button and particles.
 * Everything is hidden on creation and appears only through the setters, so the owner has to call
 * them once it knows the prestige state. A tap on the button is passed on as an event, and the
 * view itself decides nothing.
 */
#pragma once

#include <string>

#include "base/event.h"
#include "engine/scene/fields.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::collectables {

// Tells how often the player has begun the Prestige set.
class CollectablesPrestigeBadgeView final : public Component {
 public:
  Ref<Text> ReplayText{"_replayText"};
  Ref<GameObject> Placeholder{"_prestigeBadgePlaceholder"};

  // The number is written even while the badge is hidden, so it is right as soon as the badge
  // appears.
  void SetPrestigeBadge(bool isAvailable, int replay) {
    Placeholder->SetActive(isAvailable);
    ReplayText->SetText(std::to_string(replay));
  }
  // Leaves the old number in the text; the next SetPrestigeBadge overwrites it.
  void DisablePrestigeBadge() { Placeholder->SetActive(false); }
};

// What the home shows of prestige.
class CollectablesHomePrestigeView final : public Component {
 public:
  Event<> OnPrestigeOnBoardingRequested;

  Ref<CollectablesPrestigeBadgeView> RewardsBadge{"_rewardsPrestigeBadge"};
  Ref<CollectablesPrestigeBadgeView> SeasonBadge{"_seasonPrestigeBadge"};
  Ref<Button> PrestigeButton{"_prestigeButton"};
  Ref<GameObject> ParticlesContainer{"_prestigeParticlesContainer"};

  void OnCreated() override {
    PrestigeButton->Clicked += {this, [this] { OnPrestigeOnBoardingRequested(); }};
    SetPrestigeButton(false);
    SetPrestigeParticles(false);
    RewardsBadge->DisablePrestigeBadge();
    SeasonBadge->DisablePrestigeBadge();
  }

  // Both badges get the same values, so they cannot disagree.
  void SetPrestigeBadge(bool isAvailable, int replay) {
    RewardsBadge->SetPrestigeBadge(isAvailable, replay);
    SeasonBadge->SetPrestigeBadge(isAvailable, replay);
  }
  // Switches the whole object that owns the button, so it disappears instead of merely refusing
  // taps.
  void SetPrestigeButton(bool isAvailable) { PrestigeButton->Owner().SetActive(isAvailable); }
  void SetPrestigeParticles(bool isAvailable) { ParticlesContainer->SetActive(isAvailable); }
};

}  // namespace qs::collectables
