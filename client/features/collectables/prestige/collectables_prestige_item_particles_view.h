/*
 * Switches the particles and glows around a prestige card. All of them start hidden;
 * SetPrestigeParticles turns on the basic particles and adds the completion effects for a complete
 * item.
 */
#pragma once

#include "engine/scene/fields.h"

namespace qs::collectables {

// The particles around a card of the Prestige set.
class CollectablesPrestigeItemParticlesView final : public Component {
 public:
  Ref<GameObject> ParticlesContainer{"_particlesContainer"};
  Ref<GameObject> CompleteParticlesContainer{"_itemCompleteParticlesContainer"};
  Ref<GameObject> CompleteBorderGlow{"_itemCompleteBorderGlow"};
  Ref<GameObject> CompleteBurstGlow{"_itemCompleteBurstGlow"};

  void OnCreated() override {
    ParticlesContainer->SetActive(false);
    ShowCompletion(false, false);
  }

  void SetPrestigeParticles(bool isItemComplete, bool showBurstGlow) {
    ParticlesContainer->SetActive(true);
    // The burst needs a complete item: (false, true) shows no burst, (true, false) shows the
    // border glow without it.
    ShowCompletion(isItemComplete, isItemComplete && showBurstGlow);
  }

 private:
  void ShowCompletion(bool isComplete, bool hasBurst) {
    CompleteParticlesContainer->SetActive(isComplete);
    CompleteBorderGlow->SetActive(isComplete);
    CompleteBurstGlow->SetActive(hasBurst);
  }
};

}  // namespace qs::collectables
