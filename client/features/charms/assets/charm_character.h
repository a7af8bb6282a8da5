#pragma once

#include <string>

#include "base/time.h"
#include "engine/graphics/renderer.h"
#include "engine/motion/animator.h"
#include "engine/scene/fields.h"

namespace qs::charms {

enum class CharmInGameCharacterState;
enum class CharmStatusType;

// A charm's animated figure, the root of the template in its bundle. The animator has the triggers "Active",
// "Sleeping", "Charged" and "Rewarded", and the flag "IsHub".
class CharmCharacter final : public Component {
 public:
  static constexpr const char* DefaultSortingLayer = "Popup_Middle";

  Ref<Animator> CharmAnimator{"CharmAnimator"};
  RefList<Renderer> RegularSpriteRenderers{"RegularSpriteRenderers"};
  RefList<Renderer> GlowSpriteRenderers{"GlowSpriteRenderers"};
  RefList<Renderer> ParticleRenderers{"ParticleRenderers"};

  // The charm's asset id.
  const std::string& CharmId() const { return _charmId; }
  void SetCharmId(std::string id) { _charmId = std::move(id); }
  void SetCharmInHub(bool isInHub);
  void SetSortingLayerForRenderers(const std::string& layer);

  // Draws it as the silhouette of a charm that the player lacks.
  void SetAsNotOwned(const std::shared_ptr<Material>& material);

  // The next three do nothing if the figure shows that look already.
  void SetCharmActive() { Show(Look::Active); }
  void SetCharmSleeping() { Show(Look::Sleeping); }
  void SetCharmCharged() { Show(Look::Charged); }
  void SetCharmGrantReward();

  // In a game.
  void UpdateCharmAnimationState(CharmStatusType status, CharmInGameCharacterState state);
  // On the charms screens. Only the active charm can be charged.
  void UpdateCharmAnimationState(TimeSpan cooldownLeft, float chargeProgress, bool isActiveCharm);

 private:
  enum class Look { None, Active, Sleeping, Charged };

  void OnCreated() override { CharmAnimator->KeepsState = true; }
  void Show(Look look);

  std::string _charmId;
  Look _look = Look::None;
};

}  // namespace qs::charms
